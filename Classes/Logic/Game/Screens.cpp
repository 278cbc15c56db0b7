/*
 * Finds screens by the names of their classes, through functions that were registered for each.
 * Add files them under the name from ClassName, without its namespaces, and lookups need that same
 * short form.
 */
#include "Classes/Logic/Game/Screens.h"

#include <cxxabi.h>

std::string Screens::ClassName(const std::type_info& type) {
    const std::unique_ptr<char, decltype(&free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, nullptr),
                                                      free);
    const std::string whole = name.get();
    const size_t scope = whole.rfind("::");
    return scope == whole.npos ? whole : whole.substr(scope + 2);
}

Screens::List& Screens::_all() {
    // Built on first use, so that a registration during static initialization already finds it.
    static List all;
    return all;
}

void Screens::Add(const std::type_info& type, Screen screen) { _all()[ClassName(type)] = screen; }

BaseFrame* Screens::Get(std::string_view className) {
    const auto screen = _all().find(className);
    return screen == _all().end() ? nullptr : screen->second.get();
}

BaseFrame* Screens::Existing(std::string_view className) {
    const auto screen = _all().find(className);
    return screen == _all().end() ? nullptr : screen->second.existing();
}
