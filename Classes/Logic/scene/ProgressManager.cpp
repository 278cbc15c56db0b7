/*
 * Lends a bar from the pool, resized, and makes a new one, kept in m_used, if Take finds none;
 * DestoryEx gives bars back.
 */
#include "Classes/Logic/scene/ProgressManager.h"

#include "Classes/Logic/scene/ControlPool.h"
#include "uitoolkit/D_ProgressEx.h"

D_ProgressEx* ProgressManager::CreateEx(int width, int height) {
    if (D_ProgressEx* bar = ControlPool::Take(m_free, m_used)) {
        bar->ResetSize(width, height);
        return bar;
    }
    m_used.push_back(engine::Ptr<D_ProgressEx>::take(new D_ProgressEx(width, height)));
    return m_used.back();
}

void ProgressManager::DestoryEx(D_ProgressEx* bar) { ControlPool::GiveBack(bar, m_free, m_used); }
