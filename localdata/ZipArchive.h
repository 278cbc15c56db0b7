#pragma once
#include "engine/Std.h"

enum class Unpacked { Whole, Damaged, NotWritten };

// Unpacks an archive into a folder that exists. Entries can't leave the folder, and links are refused.
Unpacked unpackZip(const std::string& archive, const std::string& folder);
