#include "localdata/VersionManager.h"

#include "engine/Log.h"
#include "platform/PlatformImpl.h"

std::string VersionManager::GetVersion() { return PlatformImpl::getInstance()->GameVersion(); }

bool VersionManager::UpdateFile() { return Unbuilt("VersionManager::UpdateFile"); }
