#include "engine/base/Exception.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <cstdlib>
#include <memory>
#include <typeinfo>

#include "engine/base/Log.h"

namespace engine {
namespace {

std::string Demangled(const char* symbol) {
    const std::unique_ptr<char, void (*)(void*)> name(abi::__cxa_demangle(symbol, nullptr, nullptr, nullptr),
                                                      std::free);
    return name ? name.get() : symbol;
}

}  // namespace

CallStack::CallStack() {
    _depth = backtrace(_calls.data(), static_cast<int>(_calls.size()));
}

std::string CallStack::Text() const {
    std::string text;
    for (int i = 1; i < _depth; ++i) {  // the first call is the constructor itself
        Dl_info place{};
        if (dladdr(_calls[i], &place) && place.dli_sname) text += "  at " + Demangled(place.dli_sname) + "\n";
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
