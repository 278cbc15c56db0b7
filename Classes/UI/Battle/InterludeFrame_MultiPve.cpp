// Before a Battle for two the curtain shows the heroes and spells of both players, and counts down.
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/City/GameObjectManager.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/UI/Battle/InterludeFrame.h"
#include "Classes/UI/Common/Cells/HeroHead.h"
#include "Classes/UI/Common/Pulse.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

constexpr const char* Panel = "CanvsMultiInfo";
constexpr const char* Loading = "CanvasLodin";  // hidden to make room for the partner
constexpr const char* Clock = "CanvsMultiInfo.TimedownLabel";
constexpr const char* PartnersHeroes = "CanvsMultiInfo.SelectedListBox2";

// The three parts must change together: _showMultiInfo looks at the hero list alone to tell
// whether a partner is known.
static void showPartner(D_Paths& curtain, bool isKnown) {
    for (const char* part : {PartnersHeroes, "CanvsMultiInfo.CanvasName2", "CanvsMultiInfo.CanvasSkill2"})
        curtain.Visible(part, isKnown);
}

void InterludeFrame::PlayStartForMultiPve(InterludeFrameType type, FormBase* returnTo) {
    if (IsShow()) return PlayStart(0, returnTo);  // the curtain is drawn already, and waits longer
    PlayStart(0, returnTo);
    // Set after PlayStart, since _initData puts the type back to Interlude_Usual by way of
    // _hideMultiInfo.
    m_type = type;
    m_hasLeft = false;
    if (type == Interlude_FromRoom) m_patience = 0;  // a search may take long; once a partner is found, he is awaited
    _showMultiInfo();
}

void InterludeFrame::_showMultiInfo() {
    const float scale = D_UI::m_pThis->GetFixedScale(), below = 80 * scale, above = 100 * scale, lowered = 160 * scale;
    const MultiBattleFrame* room = MultiBattleFrame::m_pThis;
    Visible({{Panel, true}, {Clock, false}, {"CanvasMultiPveBack", false}, {Loading, false}});
    Visible({{"CanvsMultiInfo.CanvasName", true},
             {"CanvsMultiInfo.SelectedListBox", true},
             {"CanvsMultiInfo.CanvasSkill", true}});
    Visible("CanvasLodin.LoadLabel", false);  // below the player's heroes there is only room for the picture
    // Counted from the layout's height and not from the present one, so repeated calls don't push
    // the picture further down.
    Get("CanvasLodin.LogoImg")->setPositionY(m_pictureY - lowered);
    showPartner(*this, false);
    Text("CanvsMultiInfo.CanvasName.NameLabel", PlainText(GetMainPlayer()->GetName()));
    _fillHeroes("CanvsMultiInfo.SelectedListBox", room->GetHeroes());
    UpdateMultiPveMagic(true, room->GetMagic());
    D_Control* panel = Get(Panel);
    const Size window = panel->getParent()->getContentSize(), size = panel->getContentSize();
    // Where IsArial() holds, the place is mirrored: in a window 960 wide, a panel of 400 with a
    // margin of 30 goes to x = 530 instead of 30.
    const Point rest(IsArial() ? window.width - size.width - m_panelPlace.x : m_panelPlace.x, m_panelPlace.y);
    panel->stopAllActions();
    panel->setPosition({rest.x, window.height + size.height});
    // The panel drops from above the window to a little below its place, rebounds above it and
    // settles. The steps take 0.5 + 0.09 + 0.03 + 0.06 = 0.68 seconds.
    panel->runAction(act::sequence(
        {act::moveTo(0.5f, rest - Point(0, below)), act::moveTo(0.09f, rest + Point(0, above)),
         act::moveTo(0.03f, rest), act::delay(0.06f), act::call([this] {
             // A partner may have come while the panel moved. UpdateMultiPveInfoButtom has then
             // shown his heroes, so this has to be asked at the end of the movement, or the way
             // out and the loading picture would reappear over him.
             const bool isAlone = !Get(PartnersHeroes)->isVisible();
             Visible({{"CanvasMultiPveBack", m_type == Interlude_FromRoom && isAlone}, {Loading, isAlone}});
         })}));
}

void InterludeFrame::_hideMultiInfo() {
    m_type = Interlude_Usual;
    // At 0 _countDown returns at once, so a countdown that is cut short doesn't ask for the
    // battle.
    m_timeDown = 0;
    Get(Panel)->stopAllActions();  // its last step would hide the next curtain's panel
    Visible({{Panel, false}, {"CanvasMultiPveBack", false}});
}

// Takes its own copy of the list, so dropping heroes without info and sorting the rest leave the
// caller's order and contents alone.
void InterludeFrame::_fillHeroes(const char* list, std::vector<Hero*> heroes) {
    constexpr int Rows = 5;
    std::erase_if(heroes, [](const Hero* hero) { return !hero->info; });
    std::ranges::sort(heroes, SortHero);
    size_t next = 0;
    // Five rows of two cells hold ten heroes, and further ones aren't shown. With three heroes the
    // first row and the first cell of the second are filled, and the other seven cells are hidden.
    Get<D_Canvas>(list)->ForEach("RowCanvs_%d", 1, Rows, [&](D_Canvas& row, int) {
        row.ForEach("HeroCanvs_%d", 1, 2, [&](D_Canvas& cell, int) {
            cell.setVisible(next < heroes.size());
            if (cell.isVisible()) ShowHeroHead(cell, heroes[next++]);
        });
    });
}

void InterludeFrame::UpdateMultiPveInfoButtom(const std::vector<RoomPlayerHero>& records) {
    if (!IsShow()) return;
    Visible({{"CanvasMultiPveBack", false}, {Loading, false}});
    showPartner(*this, true);
    std::vector<Hero*> heroes;
    for (const RoomPlayerHero& record : records) {
        // Records without a user and the player's own are passed over, which leaves the partner's
        // heroes.
        const bool isPartners = record.user && record.user != ::GetUserId();
        Hero* hero = isPartners ? GameObjectManager::m_pThis->Create<Hero>(record.baseId) : nullptr;
        if (!hero) continue;
        hero->id = record.id;
        hero->level = record.level;
        hero->SetTalentID(record.talent);
        hero->SetSkillExp(record.skillExp);
        hero->SetTopLevel(record.topLevel);
        heroes.push_back(hero);
    }
    _fillHeroes(PartnersHeroes, heroes);
    // These heroes exist just to fill the cells and are destroyed here. _fillHeroes erased from
    // its own copy, so this loop also reaches those it left out for want of info.
    for (Hero* hero : heroes) GameObjectManager::m_pThis->DestoryObject(hero);
    Text("CanvsMultiInfo.CanvasName2.NameLabel", PlainText(MultiBattleFrame::m_pThis->GetOtherPlayerInfo().name));
}

void InterludeFrame::UpdateMultiPveMagic(bool isOwn, int id) {
    // Without a root, or for an id that has no entry, the picture stays as it was. The id is cut
    // to 16 bits for the lookup.
    const T_MagicInfo* magic = GetRoot() ? StaticDB::GetMagicInfo(u16(id)) : nullptr;
    if (magic)
        Image(isOwn ? "CanvsMultiInfo.CanvasSkill.SkillImage" : "CanvsMultiInfo.CanvasSkill2.SkillImage",
              magic->ImageIcon);
}

// ---- the countdown

void InterludeFrame::SetTimeDown(float seconds) { m_timeDown = seconds; }

void InterludeFrame::_countDown(float seconds) {
    if (m_timeDown <= 0) return;
    m_timeDown = std::max(m_timeDown - seconds, 0.f);
    // Rounded to the nearest second: 2.6 shows 3, 2.4 shows 2, and less than half a second shows
    // 0. Pulse is called only when the label is hidden or its text changes, not on each frame.
    const std::string text = std::to_string(int(m_timeDown + 0.5f));
    auto* label = Get<D_Label>(Clock);
    if (!label->isVisible() || label->GetText() != text) Pulse(*label, text);
    // std::max ends the countdown at exactly 0, and the check at the top returns from the next
    // frame on, so the battle is asked for once.
    if (!m_timeDown) GetDungePlayer()->RequestMultiPveStart();
}

// One request goes out until PlayStartForMultiPve clears m_hasLeft. The patience that was switched
// off for the search starts here, so the curtain lifts even if the exit is never answered.
void InterludeFrame::_leaveRoom() {
    if (std::exchange(m_hasLeft, true)) return;
    m_patience = LongestWait;
    MultiPve_RequestRoomBattleExit();
}
