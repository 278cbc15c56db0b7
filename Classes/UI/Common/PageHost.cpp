/*
 * Swaps pages so that the old one closes before the new one shows; the present page is only
 * refreshed.
 */
#include "Classes/UI/Common/PageHost.h"

#include <utility>

#include "Classes/UI/Common/BaseSubFrame.h"

void PageHost::Show(BaseFrame* host, const char* canvas, BaseSubFrame* page, bool refresh) {
    if (!page) return;
    BaseSubFrame* before = std::exchange(m_page, page);
    if (before == page) return page->Refresh(refresh);
    // Already open though not remembered here: it is filled anew, not opened twice.
    if (!before && page->IsShow()) return page->Refresh(true);
    if (before) before->Close(false);
    page->ShowTo(host, canvas);
}

void PageHost::Close() {
    if (m_page) std::exchange(m_page, nullptr)->Close(false);
}
