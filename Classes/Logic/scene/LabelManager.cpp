/*
 * Keeps labels in two lists, free and used, and makes a new one only when no free label is left,
 * so the pool grows with demand.
 */
#include "Classes/Logic/scene/LabelManager.h"

#include "Classes/Logic/scene/ControlPool.h"
#include "uitoolkit/D_Label.h"

D_Label* LabelManager::Create() {
    if (D_Label* label = ControlPool::Take(m_free, m_used)) return label;
    m_used.push_back(engine::Ptr<D_Label>::take(new D_Label(300, 80)));
    m_used.back()->SetBmpFont("font_1.fnt", false);
    return m_used.back();
}

void LabelManager::Destory(D_Label* label) { ControlPool::GiveBack(label, m_free, m_used); }
