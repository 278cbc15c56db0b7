#pragma once
#include <curl/curl.h>

#include "engine/Std.h"

namespace engine {

// Begins each of the game's transfers: over http alone, from servers that the device's own authorities vouch for.
CURL* openTransfer();

// Phones keep the authorities that they trust as a file each; the first folder that has any counts. Without them the
// library knows where its system keeps them.
inline std::vector<std::string> authorityFolders = {"/apex/com.android.conscrypt/cacerts",
                                                    "/system/etc/security/cacerts"};

}  // namespace engine
