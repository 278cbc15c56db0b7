/*
 * Shows the members of another alliance as cities along a scrolling road and lets the player pick
 * one to attack. _initUI clones a fixed stock of hidden cities; _take and _initData fill them, so
 * that member i of m_members stands in m_cities[i], whose tag is the same i. Show opens the screen
 * for an alliance and clears the choice, while ShowAgain returns to the last alliance and leaves
 * choice and scroll position alone. _updateTime keeps asking for the members at intervals, and the
 * answers update the cities in place.
 */
#include "Classes/UI/HolyFire/HolyFireThirdAtkOptFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_HolyFire.h"
#include "Classes/Logic/Game/ClickSound.h"
#include "Classes/Logic/HolyFire/Player_HolyFire.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/ConsortiaRecord.h"
#include "Classes/UI/Common/Cells/AllianceCells.h"
#include "Classes/UI/Common/NodePicture.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/HolyFire/HolyFireFrame.h"
#include "Classes/UI/HolyFire/HolyFireNewFormationForm.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_UI.h"

constexpr auto View = "List";
constexpr int Most = 75, Patterns = 4;
constexpr float Pause = 30;

void HolyFireThirdAtkOptFrame::_initUI() {
    WriteTexts(*this, {{"NumLabel", 36272}, {"Tip.Label", Phrase::Loading}});
    Click("ExitBtn", &HolyFireThirdAtkOptFrame::_leave);
    auto* list = Get<D_ListBox>(View);
    list->SetShowEdgeShade(false);
    m_road = list->Append()->Get<D_Canvas>("Frame");
    m_road->AppendEvent(Evt_Down, {this, &HolyFireThirdAtkOptFrame::_touchRoad});
    _decorate();
    _makeCities();
    // The patterns are hidden only after the cloning, because the cloned decorations aren't made
    // visible anywhere.
    for (int n = 1; n <= Patterns; ++n) {
        Visible(FormatText("Node_%d", {n}), false);
        Visible(FormatText("Node%d", {n}), false);
    }
}

void HolyFireThirdAtkOptFrame::_setText() {
    constexpr float Gap = 10;
    if (IsArial()) return;  // there the layout says where they stand
    PlaceAfter(Get("NumLabel"), Get("Fire"), Gap);
    PlaceAfter(Get("Fire"), Get("Num"), Gap);
}

void HolyFireThirdAtkOptFrame::_leave() {
    Close(false);
    HolyFireFrame::m_pThis->ShowAgain();
}

// Trees and stones stand beside the road as in the data file, which is repeated until the road's end.
void HolyFireThirdAtkOptFrame::_decorate() {
    const auto& all = StaticDB::GetHolyDecorations();
    const auto farthest = std::ranges::max_element(all, {}, &T_HolyDecorate::X);
    // The greatest X serves as the length of one round of the table. With a road of 2600 and a
    // period of 1000, 2.6 + 0.5 is cut to 3, and the loop runs from 0 to 3, which makes four
    // rounds. An empty table gives period 0, which mustn't be a divisor.
    const float period = farthest == all.end() ? 0 : GetFixedSize(farthest->X);
    const int copies = period > 0 ? int(float(m_road->_width()) / period + 0.5f) : 0;
    int number = 0;
    for (int copy = 0; copy <= copies; ++copy)
        for (const T_HolyDecorate& each : all)
            if (D_Control* like = GetControl("Node_" + std::to_string(each.Type))) {
                D_Control* decoration = like->Clone();
                m_road->Append(decoration, "a_" + std::to_string(number++));
                decoration->setPosition({float(copy) * period + GetFixedSize(each.X), GetFixedSize(each.Y)});
            }
}

// The four patterns are two columns of the road; they repeat up to its end.
void HolyFireThirdAtkOptFrame::_makeCities() {
    const auto pattern = [this](int n) { return Get<D_Canvas>("Node" + std::to_string(n)); };
    // Patterns 1 and 3 give the distance between columns. City 6 is a clone of pattern 3 (6 % 4 +
    // 1) in column 3 (6 / 2), so it stands at first + 3 * step and at pattern 3's height.
    const float first = pattern(1)->getPositionX(), step = pattern(3)->getPositionX() - first;
    for (int i = 0; i < Most; ++i) {
        D_Canvas* like = pattern(i % Patterns + 1);
        auto* city = static_cast<D_Canvas*>(like->Clone());
        m_road->Append(city, "b_" + std::to_string(i));
        city->setPosition({first + float(i / 2) * step, like->getPositionY()});
        // The control gets no sound of its own, because _itemClick plays one.
        city->OnClick([this](D_Control* city) { _itemClick(static_cast<D_Canvas*>(city)); }, Audio_None);
        WriteTexts(*city, {{"Btn.Label", 60315}});
        city->Click("Btn", [this] { _attack(); });
        city->Visible({{"Sel", false}, {"Btn", false}});
        city->setTag(i);
        city->setVisible(false);
        m_cities.push_back(city);
    }
}

// If the player comes back to the same alliance, its members are still known.
void HolyFireThirdAtkOptFrame::Show(const MsgFlameGuildInfo& alliance) {
    if (IsShow()) return;
    if (alliance.alliance != m_alliance.alliance) m_members.clear();
    // Set before the frame opens, because _initData shows the alliance's name and asks for its
    // members by its id.
    m_alliance = alliance;
    BaseFrame::Show();
    if (!GetRoot()) return;
    // The old choice is only an index, which may stand for another member now.
    if (m_selected >= 0) m_cities[size_t(m_selected)]->Visible({{"Sel", false}, {"Btn", false}});
    m_selected = -1;
    Get<D_ListBox>(View)->AdjustViewOffset({});
    _tellLoading();
}

void HolyFireThirdAtkOptFrame::_tellLoading() {
    constexpr float Ground = 0.5f, Words = 1;
    Visible("Tip");
    D_Control* ground = Get("Tip.bg");
    // An earlier run is stopped first, or its call could hide the tip too soon. Once the ground
    // has faded, the call hides the whole Tip.
    ground->stopAllActions();
    ground->setOpacity(255);
    ground->runAction(
        engine::act::sequence({engine::act::fadeOut(Ground), engine::act::call([this] { Visible("Tip", false); })}));
    auto* words = Get<D_Label>("Tip.Label");
    words->StopFadeOut();
    words->setOpacity(255);
    words->FadeOut(Words);
}

void HolyFireThirdAtkOptFrame::ShowAgain() {
    // Without an alliance from an earlier Show, or outside the plunder stage, the player goes to
    // HolyFireFrame instead.
    if (m_alliance.alliance && Player_HolyFire::m_pThis->GetStage() == HolyFire_Plunder)
        BaseFrame::Show();
    else
        HolyFireFrame::m_pThis->ShowAgain();
}

void HolyFireThirdAtkOptFrame::_initData() {
    // _fillCity makes a picture only for a hidden city, so hiding them all lets the pictures
    // follow the members' present levels. The index i below stays in range because _take stores no
    // more members than there are cities.
    for (D_Canvas* city : m_cities) city->setVisible(false);
    for (size_t i = 0; i < m_members.size(); ++i) _fillCity(*m_cities[i], m_members[i]);
    Text("NameCanvas.Label", PlainText(TextOf(m_alliance.name)));
    ShowBanner(*this, "NameCanvas.Flag", m_alliance.banner);
    Get("NameCanvas.Flag")->ResetEffectTags({});
    Listen(HolyFireMembersCame, &HolyFireThirdAtkOptFrame::_take);
    Listen(HolyFireChanged, &HolyFireThirdAtkOptFrame::_showState);
    Listen(SecondPassed, &HolyFireThirdAtkOptFrame::_updateTime);
    _showState();
    // With nothing left to wait for, the call below sends the first request at once and starts the
    // 30 seconds.
    m_untilNext = 0;
    _updateTime(0);
}

void HolyFireThirdAtkOptFrame::_showState() {
    const Player_HolyFire* fire = Player_HolyFire::m_pThis;
    TextId("TimeNum", Phrase::AttacksLeft, int(fire->GetInfo().attacks));
    Text("Num", "%d", u32(fire->GetInfo().flames));
}

void HolyFireThirdAtkOptFrame::_updateTime(float seconds) {
    if ((m_untilNext -= seconds) > 0) return;
    m_untilNext = Pause;
    RequestFlameGuildMemberInfo(m_alliance.alliance);
}

void HolyFireThirdAtkOptFrame::_take(const MSG_RESP_FLAME_GUILD_MEMBER_INFO* part) {
    // The same event also brings the members of the player's own alliance, which
    // HolyFireSecondVistFrame asks for.
    if (part->alliance != m_alliance.alliance) return;
    for (const MsgFlameGuildMemberInfo member : part->members()) {
        const auto known = std::ranges::find_if(m_members, [&](const auto& one) { return one.user == member.user; });
        // Worked out before push_back, which can invalidate known. A new member gets the next free
        // city; when all 75 are taken, he is left out.
        const size_t place = size_t(known - m_members.begin());
        if (place >= m_cities.size()) continue;
        if (known == m_members.end())
            m_members.push_back(member);
        else
            *known = member;
        _fillCity(*m_cities[place], member);
    }
    if (part->isLast != 1) return;
    auto* list = Get<D_ListBox>(View);
    const D_Canvas* last = m_members.empty() ? nullptr : m_cities[m_members.size() - 1];
    // The road can be scrolled half a screen past the last city. If that city stands at 2000 and
    // is 200 wide on a screen of 1200, the end is 2800, unless the road itself is shorter. The
    // view is never narrower than the list, even without members.
    const float beyond = last ? last->getPositionX() + float(last->_width()) + D_UI::GetScreenSize().width / 2 : 0;
    const float end = std::min(beyond, float(m_road->_width()));
    const engine::Point offset = list->GetViewOffset();
    list->SetViewSize({std::max(end, float(list->_width())), float(list->_height())});
    list->AdjustViewOffset(offset);  // SetViewSize has scrolled back to the road's beginning
}

void HolyFireThirdAtkOptFrame::_fillCity(D_Canvas& city, const MsgFlameGuildMemberInfo& member) {
    constexpr int CityCentre = 1, LevelsOfSkin = 100;
    if (!city.isVisible()) {
        // Each figure above the first moves the level up by 100. Level 4 with figure 3 gives 4 + 1
        // + 200 = 205, while figure 0 or 1 gives 5.
        const int level = member.level + 1 + (member.figure ? (member.figure - 1) * LevelsOfSkin : 0);
        city.setVisible(true);
        engine::Node* picture = ActionPlayer::GetNodeWithShadow(CityCentre, level);
        ShowNode(city.GetControl("Img"), picture, 0.39f);
        if (picture) picture->setPosition(city._width() / 2, city._height() / 2);
    }
    city.Text("Fire", "%d", u32(member.fires));
    city.Text("Name", PlainText(TextOf(member.name)));
}

// ---- choosing

void HolyFireThirdAtkOptFrame::_touchRoad(D_Control*) { _itemClick(nullptr); }

bool HolyFireThirdAtkOptFrame::_isOwn() const {
    const auto* own = GetMainPlayer()->GetConsortiaMySelf();
    return own && i32(own->consortiaId) == m_alliance.alliance;
}

void HolyFireThirdAtkOptFrame::_itemClick(D_Canvas* city) {
    // In the player's own alliance no city can be chosen, so the attack button doesn't appear
    // there.
    if (_isOwn()) return;
    PlayClickSound();
    if (m_selected >= 0) m_cities[size_t(m_selected)]->Visible({{"Sel", false}, {"Btn", false}});
    m_selected = city ? city->getTag() : -1;
    if (city) city->Visible({{"Sel", true}, {"Btn", true}});
}

void HolyFireThirdAtkOptFrame::_attack() {
    // The index of the chosen city also finds its member, so it must lie within m_members; -1
    // means that none is chosen.
    if (m_selected < 0 || m_selected >= int(m_members.size())) return;
    HolyFireNewFormationForm::m_pThis->Show(m_members[size_t(m_selected)].user, true);
}
