#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "engine/Std.h"

// A text, or a text's id: both Show(68, name) and Show(68, 42790) work.
struct AnyText {
    AnyText(int id) : text(GetTextInfo(id)) {}
    AnyText(const char* text) : text(text ? text : "") {}
    AnyText(std::string text) : text(std::move(text)) {}
    std::string text;
};
