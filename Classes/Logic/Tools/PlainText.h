#pragma once
#include "engine/Std.h"

// What other people wrote, as one line that can only be read: without control characters, marks that turn the direction
// of writing, invisible letters and towers of accents. A line break becomes two spaces.
std::string PlainText(std::string_view text);
