/*
 * Copies a cell by asking the cache for an empty one of the same class, filling it with copies of
 * the children, and then taking over the attributes.
 */
#include "uitoolkit/D_Custom.h"

#include "uitoolkit/D_CustomCache.h"

D_Control* D_Custom::Clone() {
    D_Custom* copy = D_CustomCache::Instance()->GetCustomForList(m_templateName, _width(), _height());
    cloneChildren(copy);
    copy->AttributeClone(this);
    return copy;
}

// The cell's class says what shows, whatever its layout hides.
void D_Custom::cloneChildren(D_Custom* target) {
    for (D_Control* control : m_controls) _appendSub(target, control);
    for (D_Control* control : target->GetControls()) control->setVisible(true);
    // This runs last because the loop above has just shown every control.
    for (const char* part : D_CustomCache::Instance()->GetExtras(m_templateName)) target->HideLeftovers({part});
}
