// Lists of numbers in one text: "1,2,3", and groups of such lists: "1,2;3,4". All append to what the list holds.
#pragma once
#include "engine/Std.h"

struct _PrmValue_ {
    std::array<i32, 4> values;
};

namespace KqPublic {

i32 Number(const char* text);  // the integer at the text's start, its low 32 bits; 0 when there is none

// A field without digits gives 0, an empty one at the end nothing.
void GetIntValue(std::vector<i32>& values, std::string_view text);
void GetValue(std::vector<_PrmValue_>& groups, std::string_view text, char separator);

// The strict forms leave out what is no number, and end at an empty field.
void GetIntValue2(std::vector<i32>& values, std::string_view text);
void GetShortValue2(std::vector<i16>& values, std::string_view text);
void GetValue2(std::vector<_PrmValue_>& groups, std::string_view text, char separator);
void GetValue2(std::vector<std::vector<i32>>& groups, std::string_view text, char separator);
bool IsNumeric(std::string_view text);  // digits, after a sign or none; so "" and "+" are too

}  // namespace KqPublic
