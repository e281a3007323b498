#include "ai/learning/AgentLibrary.h"

#include <dlfcn.h>

#include <filesystem>

#include "engine/base/Exception.h"
#include "engine/base/Format.h"

const AgentLibrary& AgentLibrary::Get() {
    static const AgentLibrary library;
    return library;
}

/// With the full path, because under the sanitizers dlopen does not search the program's run path.
void* AgentLibrary::Open() {
    const auto path = std::filesystem::read_symlink("/proc/self/exe").replace_filename("libACAgent.so");
    if (void* handle = dlopen(path.c_str(), RTLD_NOW)) return handle;

    throw engine::Exception(engine::Format("The agents' library cannot be loaded: {0}", std::string(dlerror())));
}

void* AgentLibrary::Find(const char* name) const {
    if (void* function = dlsym(_handle, name)) return function;

    throw engine::Exception(engine::Format("The agents' library has no function {0}", std::string(name)));
}
