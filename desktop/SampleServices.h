#pragma once
#include "engine/Std.h"

// Makes the sample's addresses name the stand-in server's port. The changed files stand in a folder of their own, in
// front of the sample.
bool pointServicesAt(int port, const std::string& folder);
