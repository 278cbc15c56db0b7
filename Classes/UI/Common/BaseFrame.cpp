#include "Classes/UI/Common/BaseFrame.h"

#include "Classes/UI/Common/FrameManager.h"
#include "engine/Log.h"

void BaseFrame::Show() {
    Unbuilt("BaseFrame::Show");
    FrameManager::m_pThis->Push(this);
}

void BaseFrame::Close(bool) { FrameManager::m_pThis->Remove(this); }
bool BaseFrame::IsShow() { return FrameManager::m_pThis->Has(this); }
