/*
 * Keeps a list of the living ShownBuilding objects, so that a building can reach the windows
 * showing it, to close them or to clear their pointers.
 */
#include "Classes/UI/Building/ShownBuilding.h"

#include "Classes/Logic/City/Building.h"
#include "Classes/UI/Common/FrameManager.h"

ShownBuilding::ShownBuilding(BaseFrame* window) : m_window(window) { s_all.push_back(this); }
ShownBuilding::~ShownBuilding() { std::erase(s_all, this); }

void ShownBuilding::CloseWindows(const Building* building) {
    // Loops over a copy, so that a ShownBuilding created or destroyed during PopFrame can't
    // invalidate the iteration.
    for (const ShownBuilding* shown : std::vector(s_all))
        if (shown->m_building == building) FrameManager::m_pThis->PopFrame(shown->m_window, false, true);
}

void ShownBuilding::Forget(const void* object) {
    for (ShownBuilding* shown : s_all)
        if (shown->m_building == object) shown->m_building = nullptr;
}
