#include "engine/base/Exception.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdlib>
#include <memory>
#include <mutex>
#include <typeinfo>
#include <unordered_map>

#include "engine/base/Log.h"

namespace engine {
namespace {

std::string Demangled(const char* symbol) {
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr),
                                                      std::free);
    return name ? name.get() : symbol;
}

/// Empty for a place that has none. Looking one up searches all symbols, so each is looked up once.
std::string NameOfCall(void* address) {
    static std::mutex mutex;
    static auto& names = *new std::unordered_map<void*, std::string>;  // never freed: the end of the program logs too
    const std::lock_guard lock(mutex);
    const auto [entry, isNew] = names.try_emplace(address);
    Dl_info place{};
    if (isNew && dladdr(address, &place) && place.dli_sname) entry->second = Demangled(place.dli_sname);
    return entry->second;
}

}  // namespace

CallStack::CallStack() {
    _depth = backtrace(_calls.data(), static_cast<int>(_calls.size()));
}

std::string CallStack::Text() const {
    std::string text;
    for (int i = 1; i < _depth; ++i) {  // the first call is the constructor itself
        const std::string name = NameOfCall(_calls[i]);
        if (!name.empty()) text += "  at " + name + "\n";
    }
    return text;
}

std::string TypeName(const std::exception& exception) {
    return Demangled(typeid(exception).name());
}

void LogCurrentException() noexcept {
    try {
        throw;
    } catch (const Exception& exception) {
        Log::Write(LogLevel::Exception, TypeName(exception) + ": " + exception.what(), exception.Stack().Text());
    } catch (const std::exception& exception) {
        Log::Write(LogLevel::Exception, TypeName(exception) + ": " + exception.what(), CallStack().Text());
    } catch (...) {
        Log::Write(LogLevel::Exception, "Unknown exception", CallStack().Text());
    }
}

}  // namespace engine
