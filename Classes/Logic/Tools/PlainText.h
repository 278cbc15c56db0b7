#pragma once
#include "engine/Std.h"

// Makes one harmless line of a text that another player wrote: without control characters, marks that turn the
// direction of writing, invisible letters and towers of accents. A line break becomes two spaces.
std::string PlainText(std::string_view text);
