#include "Classes/UI/Common/FrameManager.h"

#include "engine/Log.h"

bool g_bDoShowFrame = false;

void FrameManager::ScreenOffsetChanged(int, int) { Unbuilt("FrameManager::ScreenOffsetChanged"); }

const std::string& FrameManager::GetLayoutFolder() {
    static const std::string folder = Unbuilt("FrameManager::GetLayoutFolder");
    return folder;
}
