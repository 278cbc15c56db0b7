#pragma once
#include "engine/Std.h"

// Changes the addresses in the sample content to the stand-in server's port. The changed files go into a folder of
// their own, which is searched before the sample.
bool pointServicesAt(int port, const std::string& folder);
