#pragma once

#include "DTO/util/BookFolder.h"
#include "desktop/VirtualMachine.h"
#include "engine/system/Files.h"
#include "platform/android/DeviceServices.h"
#include "utility/Files.h"

#include <filesystem>
#include <fstream>
#include <gmock/gmock.h>

/// A Java side with an empty folder of data, which goes with the test.
class JavaSide : public testing::Test {
protected:
    JavaSide() : data(std::filesystem::temp_directory_path() / ("pagemoor-" + std::to_string(getpid()))) {
        std::filesystem::remove_all(data);
        write("package/book.plist", "");
        reopen();
        engine::Services::install(std::make_unique<pagemoor::DeviceServices>());
        // Records may name the pictures and fonts of the tests.
        engine::files::setExternalFolder(std::filesystem::path(TEST_DATA "/../../").lexically_normal());
    }
    ~JavaSide() override {
        pagemoor::setProductFolder(""); // of a title that was left open
        java.save();
        // A thread of the Java side may still write, and a destructor must not throw.
        std::error_code ignored;
        std::filesystem::remove_all(data, ignored);
    }

    void reopen() { java.open(data.string(), false); }

    void write(const std::string& name, const std::string& text) {
        std::filesystem::create_directories((data / name).parent_path());
        std::ofstream(data / name) << text;
    }
    /// Nothing when there is no such file.
    std::string read(const std::string& name) const { return kiv::util::readFile(data / name).value_or(""); }

    const std::filesystem::path data;
    desktop::VirtualMachine& java = desktop::VirtualMachine::shared();
};
