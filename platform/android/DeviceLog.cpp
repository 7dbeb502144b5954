#include "platform/android/DeviceLog.h"

#include <dlfcn.h>

namespace pagemoor {

namespace {

using namespace kiv::util::log;

/// The function of the system that writes one line to its log.
using Print = int(int priority, const char* tag, const char* text);

struct SystemLog : ILog {
    explicit SystemLog(Print* print) : print(print) {}
    void write(LogType type, const std::string& text) override {
        constexpr int info = 4;
        print(info + type, "pagemoor", text.c_str());
    }
    Print* print;
};

} // namespace

void enableSystemLog() {
    void* library = dlopen("liblog.so", RTLD_NOW);
    void* print = library ? dlsym(library, "__android_log_write") : nullptr;
    if (!print) return;
    Log::Registry(new SystemLog(reinterpret_cast<Print*>(print)));
    Log::isReadByBookAuthors = false;
}

} // namespace pagemoor
