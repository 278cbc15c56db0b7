/*
 * Turns the text of a configuration entry into the type of its target. `Set` visits the variant,
 * and the pointer's type picks the matching overload of `set`, so a new type needs an overload
 * here, too.
 */
#include "Classes/Logic/Tools/NamedValue.h"

#include "Classes/Logic/Tools/Tool_Text.h"
#include "xml/KqPublic.h"

using KqPublic::Number;

namespace {

void set(std::string& value, const char* text) { value = text; }
void set(bool& value, const char* text) { value = Number(text) != 0; }
void set(int& value, const char* text) { value = Number(text); }
void set(std::vector<int>& values, const char* text) { values = SplitStdStringInt(text, ","); }
void set(std::vector<std::pair<int, int>>& values, const char* text) {
    for (const std::string& entry : SplitStdStringChar(text, ';')) {
        const auto parts = SplitStdStringChar(entry, ',');
        // "1,2;3;4,5" adds (1,2) and (4,5); the incomplete entry is skipped.
        if (parts.size() >= 2) values.emplace_back(Number(parts[0].c_str()), Number(parts[1].c_str()));
    }
}

}  // namespace

void NamedValue::Set(const char* text) const {
    std::visit([&](auto* target) { set(*target, text); }, value);
}
