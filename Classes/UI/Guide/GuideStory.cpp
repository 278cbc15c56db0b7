/*
 * Collects the stories and finds what their rows point at. Constructing a GuideStory puts its tale
 * into one shared map, which can be read by id or as a whole. A target given as "Screen:path" is
 * looked up anew at each search, so its screen may open later.
 */
#include "Classes/UI/Guide/GuideStory.h"

#include "Classes/DBC/Find.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "uitoolkit/D_Control.h"

using engine::Node;

// Built at the first call, so that global stories in other files can register whatever the order
// of their construction.
static std::map<E_Guide, GuideTale>& tales() {
    static std::map<E_Guide, GuideTale> tales;
    return tales;
}

GuideStory::GuideStory(E_Guide id, GuideTale tale) { tales().emplace(id, std::move(tale)); }

const std::map<E_Guide, GuideTale>& GuideStory::GetAll() { return tales(); }

const GuideTale* GuideStory::Get(E_Guide id) { return Find(tales(), id); }

Node* IfVisible(D_Control* control) { return control && control->IsVisibleEx() ? control : nullptr; }

static BaseFrame* shownScreen(std::string_view control) {
    BaseFrame* screen = Screens::Existing(control.substr(0, control.find(':')));
    return screen && screen->IsShow() ? screen : nullptr;
}

static D_Control* controlAt(std::string_view control) {
    BaseFrame* screen = shownScreen(control);
    return screen ? screen->GetControl(control.substr(control.find(':') + 1)) : nullptr;
}

// Keeps the pointer, not the text: the string must outlive the target, as a literal does.
GuideTarget::GuideTarget(const char* control)
    : m_find([=] { return IfVisible(controlAt(control)); }), m_path(control) {}

bool GuideTarget::IsMissing() const { return m_path && shownScreen(m_path) && !controlAt(m_path); }

std::vector<GuideRow> Chapters(std::initializer_list<std::vector<GuideRow>> chapters) {
    std::vector<GuideRow> all;
    for (const auto& rows : chapters) all.insert(all.end(), rows.begin(), rows.end());
    return all;
}

std::vector<GuideRow> Until(bool (*holds)(), std::vector<GuideRow> rows) {
    // The row's own condition moves into the lambda before it is replaced; if it was empty, holds
    // decides alone.
    for (GuideRow& row : rows) row.until = [holds, own = std::move(row.until)] { return holds() || (own && own()); };
    return rows;
}
