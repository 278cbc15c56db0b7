/*
 * Drives two pages of skills, one shared by the alliance and one for the player alone, through the
 * same methods, which ask m_page where to read and draw. A tab click sets the page and redraws it;
 * a click on a skill changes that page's entry in m_selected and redraws again. Buttons check the
 * points here and then send a request, while the display follows the AllianceChanged event. Level
 * browsing is separate from the rest of the redraw, so the skills can be refreshed without losing
 * the level being read.
 */
#include "Classes/UI/Alliance/ConsortiaNewTechFrame.h"

#include <numbers>

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_GuildTechnology.h"
#include "Classes/Logic/Alliance/AllianceEvents.h"
#include "Classes/Logic/Alliance/Player_Consortia.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Net/NetCenter/ConsortiaHandler.h"
#include "Classes/UI/Alliance/ConsortiaNewTaskFrame.h"
#include "engine/Action.h"
#include "uitoolkit/CanvasesIn.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/Lacking.h"
#include "uitoolkit/PartAt.h"

constexpr int None = -1, Shown = 4;  // Shown: number of levels on the bar

// Fetches the record anew at each call, so the form keeps no copy that could grow old. The pointer
// is dereferenced at once, so the record has to exist before the form is used.
static const MSG_RESP_CONSORTIAMYSELF& own() { return *GetMainPlayer()->GetConsortiaMySelf(); }
static int limit() { return StaticDB::GetConsortiaTechSkillLvLimit(); }

// Gives 0 outside 0 to limit() - 1, because the last level has nothing left to fill.
// _refreshProgress relies on that 0 to avoid a division, and the range check comes before the cast
// to u16, which would wrap a negative level.
static int amountOf(int level) {
    return level < 0 || level >= limit() ? 0 : StaticDB::CalcConsortiaTechConsume(u16(level));
}

void ConsortiaNewTechFrame::_initUI() {
    for (D_Control* label : Get<D_Canvas>("#CanvasLabels")->GetControls()) label->setVisible(false);
    _bindTabClick("#CanvasTabs", &ConsortiaNewTechFrame::_choosePage);
    // The cells get their skill ids as tags in _fillSkillItem, so one handler serves the whole
    // ring.
    for (D_Control* cell : Get<D_Canvas>("#CanvasItems")->GetControls())
        cell->OnClick([this](D_Control* clicked) { _chooseSkill(clicked); }, Audio_Click);
    // Both pages name their controls alike, which lets one loop bind them. The browse buttons
    // carry the level to show in their tags, and the tag is read at the click, after
    // _refreshLevelInfo has set it.
    for (const char* name : {"CanvasMain.CanvasAlliance", "CanvasMain.CanvasPerson"}) {
        auto& page = *Get<D_Canvas>(name);
        const auto browse = [this](D_Control* button) { _refreshLevelInfo(button->getTag()); };
        page.Click("ButtonInfo", [this](D_Control* button) { _onClickButtonInfo(button); });
        page.Click("CanvasNums.ImageAdd", [this] { _earnPoints(); });
        page.Click("CanvasButtons.ButtonUpgrade", [this] { _raise(); });
        page.Click("CanvasInfo.ButtonPre", browse);
        page.Click("CanvasInfo.ButtonNext", browse);
    }
    Click("CanvasMain.CanvasAlliance.CanvasButtons.ButtonPublish", &ConsortiaNewTechFrame::_publish);
    for (D_Control* node : Get<D_Canvas>("CanvasMain.CanvasAlliance.CanvasProgress.CanvasItems")->GetControls())
        node->OnClick([this](D_Control* clicked) { _refreshLevelInfo(clicked->getTag()); }, Audio_Click);
}

void ConsortiaNewTechFrame::_initData() {
    Listen(AllianceChanged, [this] { _refresh(); });
    Listen(AllianceSkillDonated, [this] { _playFlyExpAdd(); });
    // With nothing selected on either page, _checkSkill picks a skill at the next refresh.
    m_selected = {None, None};
}

void ConsortiaNewTechFrame::Show(bool animated) { _open("#CanvasTabs.TabAlliance", animated); }
void ConsortiaNewTechFrame::ShowPerson(bool animated) { _open("#CanvasTabs.TabPerson", animated); }

// The form is shown before the tab is clicked, because the click leads to _refresh, which returns
// at once while the form is hidden.
void ConsortiaNewTechFrame::_open(const char* tab, bool animated) {
    FormBase2::Show(animated);
    _triggerTabClick(tab);
}

bool ConsortiaNewTechFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const bool rises = FormBase2::RiseToTop(above, popped);
    // Points may have changed while the task form was open. Only the skills are redrawn, so the
    // level text the player had browsed to stays.
    if (_isTop() && popped == ConsortiaNewTaskFrame::m_pThis.existing()) _refreshSkills();
    return rises;
}

// ---- choice of a skill

D_Canvas& ConsortiaNewTechFrame::_page() {
    return *Get<D_Canvas>(_isAlliance() ? "CanvasMain.CanvasAlliance" : "CanvasMain.CanvasPerson");
}

std::vector<int> ConsortiaNewTechFrame::_skills() const {
    std::vector<int> ids;
    if (_isAlliance())
        for (const auto& [id, skill] : StaticDB::GetConsortiaTechSkills()) ids.push_back(id);
    else
        for (const auto& [id, skill] : StaticDB::GetConsortiaTechPersonSkills()) ids.push_back(id);
    return ids;
}

const ConsortiaSkillInfo* ConsortiaNewTechFrame::_own() {
    // The page value doubles as the index into m_selected: 0 for the person page, 1 for the
    // alliance page. The result can be null, so callers test it before reading a level.
    return my<Player_Consortia>()->GetConsortiaTechSkillInfo(m_page, m_selected[m_page]);
}

void ConsortiaNewTechFrame::_choosePage(D_Control* tab) {
    m_page = tab->getTag() == 1 ? Page_Alliance : Page_Person;
    Visible({{"CanvasMain.CanvasAlliance", _isAlliance()},
             {"CanvasMain.CanvasPerson", !_isAlliance()},
             {"#CanvasLabels", false}});
    // Forgets the levels of the page being left. Otherwise a skill of the new page with the same
    // id would be compared with the other page's level and could light up by mistake.
    m_shownLevels.clear();
    _dimLight();
    _refresh();
}

// A new level's light ends with its page.
void ConsortiaNewTechFrame::_dimLight() {
    for (D_Canvas* cell : CanvasesIn(Get<D_Canvas>("#CanvasItems"))) _stopUIEffect(cell->Get("ImageFrame"));
}

void ConsortiaNewTechFrame::_chooseSkill(D_Control* cell) {
    // The exchange stores the new id and yields the old one. A click on the skill already selected
    // redraws nothing, so the browsed level is kept.
    if (std::exchange(m_selected[m_page], cell->getTag()) != cell->getTag()) _refresh();
}

// Without a choice of the player, selects the skill that the leader recommends, or else the first.
void ConsortiaNewTechFrame::_checkSkill() {
    const std::vector<int> ids = _skills();
    int& selected = m_selected[m_page];
    const int published = own().tech.published;
    // A selection that is still in the list stands. The empty test also protects ids[0] below.
    if (ids.empty() || std::ranges::count(ids, selected)) return;
    selected = _isAlliance() && published && std::ranges::count(ids, published) ? published : ids[0];
}

// ---- the skills

void ConsortiaNewTechFrame::_refresh() {
    if (!IsShow()) return;
    _refreshSkills();
    _refreshLevelInfo(None);
}

void ConsortiaNewTechFrame::_refreshSkills() {
    _checkSkill();
    _refreshNum();
    _refreshItems();
    _refreshButtons();
    _refreshItemInfo();
    _refreshProgress();
}

void ConsortiaNewTechFrame::_refreshNum() {
    _page().Text("CanvasNums.Label", "%d", _isAlliance() ? own().tech.points : own().tech.personPoints);
}

// The skills stand on a ring, the first at the top and the others clockwise.
void ConsortiaNewTechFrame::_refreshItems() {
    const std::vector<int> ids = _skills();
    auto* ring = Get<D_Canvas>("#CanvasItems");
    const float radius = float(int(ring->getContentSize().height)) * 0.5f;
    for (size_t i = 0; D_Canvas * control : CanvasesIn(ring)) {
        control->setVisible(i < ids.size());
        if (i >= ids.size()) continue;
        _fillSkillItem(*control, ids[i]);
        // The angle runs backwards from a full turn, which makes the order clockwise. With 4
        // skills, the first has 360 degrees, sine 0 and cosine 1, and lands at the top; the second
        // has 270 degrees, sine -1, and lands at the right. Half the cell's size is then taken
        // off, since the position is that of its corner.
        const float angle = float((1 - double(i) / double(ids.size())) * 2 * std::numbers::pi);
        const engine::Size size = control->getContentSize();
        control->setPosition({radius - radius * std::sin(angle) - float(int(size.width)) * 0.5f,
                              radius + radius * std::cos(angle) - float(int(size.height)) * 0.5f});
        ++i;
    }
}

void ConsortiaNewTechFrame::_fillSkillItem(D_Canvas& cell, int id) {
    constexpr u16 LevelUp = 563;
    const bool isSelected = id == m_selected[m_page];
    cell.setTag(id);
    cell.Visible({{"LabelTip", _isAlliance() && id == own().tech.published},
                  {"ImageSelected", isSelected},
                  {"ImageFlag", _isAlliance()}});
    if (_isAlliance()) {
        const T_ConsortiaTechSkill& skill = *StaticDB::GetConsortiaTechSkill(u8(id));
        cell.Image("Image", skill.GuildSkillIcon);
        cell.Image("ImageFlag", skill.GuildSkillIcon1);
    } else {
        cell.Image("Image", StaticDB::GetConsortiaTechPersonSkill(u8(id))->PersonSkillIcon);
    }
    const ConsortiaSkillInfo* info = my<Player_Consortia>()->GetConsortiaTechSkillInfo(m_page, id);
    if (!info) return;
    cell.TextId("LabelLv", Phrase::ShortLevel, info->level);
    // The level-up effect needs an earlier level to compare with: a stored 3 and a new 4 play it,
    // while the first fill after a page change finds no entry and stays quiet. The new level is
    // stored after the comparison, so the next redraw does not repeat the effect.
    const auto shown = m_shownLevels.find(id);
    if (isSelected && shown != m_shownLevels.end() && info->level > shown->second)
        _playUIEffect(LevelUp, cell.Get("ImageFrame"));
    m_shownLevels[id] = info->level;
}

void ConsortiaNewTechFrame::_refreshButtons() {
    constexpr int Publish = 116806, Withdraw = 116807;
    const ConsortiaSkillInfo* info = _own();
    if (!info) return;
    D_Canvas& page = _page();
    // A donation to an alliance skill has one fixed price, whereas the price of a personal skill
    // depends on the level it has now. _raise checks against the same two amounts.
    const int price = _isAlliance() ? StaticDB::GetConsortiaTechSkillConsume()
                                    : StaticDB::CalcConsortiaTechPersonConsume(info->level);
    const u32 points = _isAlliance() ? own().tech.points : own().tech.personPoints;
    ShowPrice(page, "CanvasButtons.ButtonUpgrade.Canvas.Label", price, points, {.enough = {245, 249, 255}});
    CentreRow(page.Get<D_Canvas>("CanvasButtons.ButtonUpgrade.Canvas"), 5);
    page.Grey("CanvasButtons.ButtonUpgrade.ImageBg", info->level >= limit());
    if (!_isAlliance()) return;
    page.Visible("CanvasButtons.ButtonPublish", own().post == Post_Leader);
    // Uses the same comparison as _publish, so the caption matches what the click will send.
    page.TextId("CanvasButtons.ButtonPublish.Label", m_selected[m_page] == own().tech.published ? Withdraw : Publish);
    PlaceRow(page.Get<D_Canvas>("CanvasButtons"), Gaps_Between);
}

void ConsortiaNewTechFrame::_refreshItemInfo() {
    const int id = m_selected[m_page];
    const ConsortiaSkillInfo* info = _own();
    D_Canvas& shown = *Get<D_Canvas>("#CanvasItemInfo");
    shown.Visible({{"Image", _isAlliance() && id == own().tech.published}, {"CanvasItem.ImageFlag", _isAlliance()}});
    // Personal skills have no partial progress, so this branch ends before the number and the
    // rising labels, which belong to the alliance page.
    if (!_isAlliance()) {
        if (const T_ConsortiaTechPersonSkill* skill = StaticDB::GetConsortiaTechPersonSkill(u8(id))) {
            shown.Image("CanvasItem.Image", skill->PersonSkillIcon);
            shown.TextId("LabelName", skill->SkillName);
        }
        return;
    }
    if (const T_ConsortiaTechSkill* skill = StaticDB::GetConsortiaTechSkill(u8(id))) {
        shown.Image("CanvasItem.Image", skill->GuildSkillIcon);
        shown.Image("CanvasItem.ImageFlag", skill->GuildSkillIcon1);
        shown.TextId("LabelName", skill->GuildSkillName);
    }
    if (!info) return;
    if (info->level < limit())
        _page().Text("CanvasItemInfo.LabelNum", "%d/%d", info->value, amountOf(info->level));
    else
        _page().TextId("CanvasItemInfo.LabelNum", Phrase::Maximum);
    // Must follow the new text, because the place is worked out from the width of that text.
    _placeRising();
}

// What a donation adds rises beside the number.
void ConsortiaNewTechFrame::_placeRising() {
    constexpr int Gap = 10;
    auto* number = _page().Get<D_Label>("CanvasItemInfo.LabelNum");
    D_Control* rising = Get("#CanvasLabels");
    // The text is taken to be centred in its label, so aside is half the text plus the gap. With a
    // label 200 wide, a text of 60 and a scaled gap of 10, aside is 40 and the column starts at
    // 140. In the IsArial case it goes to the left instead, so its own width is subtracted too: a
    // column of 50 starts at 10.
    const float width = float(number->_width()),
                aside = number->getFontContentSize().width / 2 + float(GetFixedPos(Gap));
    const float x = IsArial() ? width / 2 - aside - float(rising->_width()) : width / 2 + aside;
    // The x found so far is in the label's coordinates; it passes through world coordinates into
    // those of the column's parent.
    rising->setPositionX(rising->getParent()->toNode(number->toWorld({x, 0})).x);
}

// The bar shows four levels at a time.
void ConsortiaNewTechFrame::_refreshProgress() {
    const ConsortiaSkillInfo* info = _own();
    if (!_isAlliance() || !info) return;
    // Integer division rounds the level down to a multiple of four, and the minimum keeps the bar
    // from running past the limit. With a limit of 10, level 5 gives first 4, and half the needed
    // amount fills (5 - 4 + 0.5) / 4 = 0.375 of the bar. Level 9 gives first 6 instead of 8.
    const int level = info->level, first = std::min(limit() - Shown, level / Shown * Shown);
    auto* bar = _page().Get<D_ProgressEx>("CanvasProgress.Progress");
    const int needed = amountOf(level);
    const float part = needed ? float(info->value) / float(needed) : 0;
    bar->SetPlanValue(level < limit() ? (float(level - first) + part) / Shown : 1);
    for (int k = first; D_Canvas * node : CanvasesIn(_page().Get<D_Canvas>("CanvasProgress.CanvasItems"))) {
        // The tag is the level that a click on this node shows. The counter moves on in the last
        // call below, after tag and picture have used it.
        node->setTag(k);
        node->Visible("Image", level >= k);
        node->TextId("Label", Phrase::ShortLevel, k++);
    }
}

void ConsortiaNewTechFrame::_refreshLevelInfo(int level) {
    const ConsortiaSkillInfo* info = _own();
    // None stands for the player's present level. If there is no skill info, the clamp turns it
    // into 0.
    if (level < 0 && info) level = info->level;
    level = std::clamp(level, 0, limit());
    const u8 id = u8(m_selected[m_page]);
    std::string tip;
    if (const auto* skill = StaticDB::GetConsortiaTechSkill(id); _isAlliance() && skill)
        tip = skill->GetSkillTip(u16(level));
    if (const auto* skill = StaticDB::GetConsortiaTechPersonSkill(id); !_isAlliance() && skill)
        tip = skill->GetSkillTip(u16(level));
    ScrollText(_isAlliance() ? "CanvasMain.CanvasAlliance.CanvasInfo.LabelContent"
                             : "CanvasMain.CanvasPerson.CanvasInfo.LabelContent",
               tip);
    D_Canvas& browser = *_page().Get<D_Canvas>("CanvasInfo");
    browser.TextId("Label", Phrase::ShortLevel, level);
    // At level 0 the tag of ButtonPre becomes -1, which would mean the present level, and at the
    // limit that of ButtonNext passes the end. Disabling the buttons there keeps both tags out of
    // use.
    browser.Enable("ButtonPre", level > 0);
    browser.Enable("ButtonNext", level < limit());
    browser.Get("ButtonPre")->setTag(level - 1);
    browser.Get("ButtonNext")->setTag(level + 1);
}

// ---- buttons

void ConsortiaNewTechFrame::_raise() {
    constexpr int TooFewShared = 116802, TooFew = 116801;
    const ConsortiaSkillInfo* info = _own();
    if (!info) return;
    const ConsortiaTechInfo& tech = own().tech;
    if (_isAlliance()) {
        // Refuse returning true ends the attempt before a request is sent. Nothing is deducted
        // here; the numbers change with the player's record.
        if (!Refuse(tech.points < StaticDB::GetConsortiaTechSkillConsume(), TooFewShared))
            RequestConsortiaTechSkillUpgrade(Tech_Donate, m_selected[m_page]);
    } else if (!Refuse(tech.personPoints < u32(StaticDB::CalcConsortiaTechPersonConsume(info->level)), TooFew)) {
        RequestConsortiaTechSkillUpgrade(Tech_BuyLevel, m_selected[m_page]);
    }
}

void ConsortiaNewTechFrame::_publish() {
    const int selected = m_selected[Page_Alliance];
    // Asking for skill 0 withdraws the recommendation, so a click on the skill already published
    // takes it back. _checkSkill likewise reads 0 as no recommendation.
    if (_own()) RequestConsortiaTechSkillUpgrade(Tech_Publish, selected == own().tech.published ? 0 : selected);
}

void ConsortiaNewTechFrame::_earnPoints() {
    constexpr int Resting = 116760, Over = 116812;
    const u32 state = own().tech.state;
    // The second test runs only if the first lets the player pass, so one message appears at most.
    // States other than 1 to 4 go on to the task form.
    if (Refuse(state == 1 || state == 2, Resting) || Refuse(state == 3 || state == 4, Over)) return;
    ConsortiaNewTaskFrame::m_pThis->Show(true);
    Close(false);
}

// The newest number stands at the bottom, and each number fades after a while.
void ConsortiaNewTechFrame::_playFlyExpAdd() {
    if (!IsShow()) return;
    auto* column = Get<D_Canvas>("#CanvasLabels");
    const auto& labels = column->GetControls();
    if (labels.empty()) return;
    // A page change hides the column but leaves its labels as they were. They are hidden before
    // the column returns, or old numbers would appear again.
    if (!column->isVisible())
        for (D_Control* label : labels) label->setVisible(false);
    column->setVisible(true);
    const float step = column->getContentSize().height / 3;
    for (size_t age = 0; age < labels.size(); ++age) {
        // Walks back from the newest label. With 3 labels and m_nextLabel 0, ages 0, 1, 2 give
        // labels 0, 2, 1. Adding the size first keeps the unsigned subtraction from wrapping below
        // zero.
        D_Control* label = labels[(m_nextLabel + labels.size() - age) % labels.size()];
        label->setPosition({label->getPosition().x, float(age) * step});
    }
    auto* newest = PartAt<D_Label>(column, m_nextLabel);
    m_nextLabel = (m_nextLabel + 1) % labels.size();
    newest->SetText(FormatText("+%d", {StaticDB::GetConsortiaTechSkillConsume()}));
    // The labels are reused in turn, so this one may still be fading from an earlier donation, and
    // that action would hide the new number. Visibility and opacity are restored because the
    // sequence below ends faded and hidden, after 2 seconds.
    newest->stopAllActions();
    newest->setVisible(true);
    newest->setOpacity(255);
    newest->runAction(
        engine::act::sequence({engine::act::delay(1.5f), engine::act::fadeOut(0.5f), engine::act::hide()}));
}
