#include "Classes/UI/Event/ActivityExBaseSubFrame.h"

std::map<int, ActivityExBaseSubFrame* (*)()>& ActivityExBaseSubFrame::All() {
    static std::map<int, ActivityExBaseSubFrame* (*)()> pages;
    return pages;
}

ActivityExBaseSubFrame* ActivityExBaseSubFrame::Of(int mark) {
    const auto page = All().find(mark);
    return page == All().end() ? nullptr : page->second();
}

void ActivityExBaseSubFrame::SetACOutlineInfo(const AC_Outline_Info& outline) {
    m_type = outline.type;
    m_activity = outline.id;
}
