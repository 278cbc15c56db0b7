#pragma once
#include "engine/Std.h"

namespace engine {

// Like printf, but returns a text. The format is always a literal: texts from outside are arguments.
[[gnu::format(printf, 1, 2)]] std::string format(const char* format, ...);

// The number that a text begins with, read the same in every locale.
std::optional<double> numberIn(std::string_view text);

}  // namespace engine
