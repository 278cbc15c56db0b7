#pragma once
#include "Classes/DBC/GetTextInfo.h"
#include "engine/Std.h"

// A text, or the id of one: Show(68, name) and Show(68, 42790) both do.
struct AnyText {
    AnyText(int id) : text(GetTextInfo(id)) {}
    AnyText(const char* text) : text(text ? text : "") {}
    AnyText(std::string text) : text(std::move(text)) {}
    std::string text;
};
