#pragma once

#include "desktop/VirtualMachine.h"

#include <filesystem>
#include <string>

/// Opens an empty data folder on the Java side, and returns its path. Each benchmark file uses its own name.
inline std::filesystem::path openDevice(const std::string& name) {
    const auto data = std::filesystem::temp_directory_path() / ("pagemoor-bench-" + name);
    auto& java = desktop::VirtualMachine::shared();
    java.saveAppData(); // waits until the previous benchmark has saved its files in this folder
    std::filesystem::remove_all(data);
    std::filesystem::create_directories(data); // Java saves nothing if the folder does not exist
    // `true` simulates a window. Without a window, the calls to Java would be recorded, and the measured
    // times would be too long.
    java.openDataFolder(data.string(), true);
    return data;
}
