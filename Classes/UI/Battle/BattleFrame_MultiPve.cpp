// Battle for two: the player has a few heroes at a time and sees the next one, and can send his partner short messages.
// Units that he sends appear only when the server has told both games of them.
#include <random>

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Magic.h"
#include "Classes/DBC/StaticDB_TeamPve.h"
#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Game/GameLogic.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/scene/BattleScene.h"
#include "Classes/Logic/scene/SceneManager.h"
#include "Classes/Net/NetCenter/MultiPveHandler.h"
#include "Classes/Stage.h"
#include "Classes/UI/Battle/BattleFrame.h"
#include "Classes/UI/Common/Cells/D_HeroNewCanvas.h"
#include "Classes/UI/Coop/MultiBattleFrame.h"
#include "Classes/UI/Coop/MultiPveReportFrame.h"
#include "battle/SceneBattleProcessor.h"
#include "engine/Action.h"
#include "uitoolkit/D_Image.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"
#include "uitoolkit/D_ProgressEx.h"
#include "uitoolkit/D_TimerImage.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

// Runs the battle for two: four slots from which heroes are sent, a fifth that shows the next one,
// a spell button and a panel for short messages. Sending goes by way of the server: _sendPlace
// notes the unit in m_pendingPlaces and sends the request, and the answer marks the entry as done.
// UpdateUserPlaceInfoMgr clears done entries and gives back units whose answer is late. When a
// hero falls, the next one takes over his slot and another is drawn from m_undrawnHeroes.
// _updateMultiPve runs the clock and opens the report once the end is known from all three
// sources.
constexpr const char* Bar = "CanvasMultiPveSoldier";
constexpr const char* Partner = "CanvasMultiPveChat";
constexpr const char* Heroes = "CanvasMultiPveSoldier.CanvasHeros";
constexpr const char* HeroCounter = "CanvasMultiPveSoldier.CanvasHeros.LabelHeroNum";
constexpr const char* Spell = "CanvasMultiPveSoldier.MagicIcon";
constexpr const char* CoolDown = "CanvasMultiPveSoldier.MagicIcon.CDTimer";
constexpr const char* QuickPanel = "CanvasMultiPveChat.CanvasMultiPveQuickMsg";
constexpr const char* Backdrop = "CanvasMultiPveChat.CanvasBk";
constexpr const char* Emojis = "CanvasMultiPveChat.CanvasMultiPveQuickMsg.ListEmoji";
constexpr const char* Messages = "CanvasMultiPveChat.CanvasMultiPveQuickMsg.ListBoxMsg";
constexpr int Active = 4;  // slots from which the player sends heroes; the slot after them shows the next one
constexpr int Empty = -1;  // a slot's tag

static bool isHere() { return GameLogic::m_pThis->GetState() == State_MultiPve; }
// Cut to 16 bits, the width of the deadlines that it is compared with.
static u16 currentFrame() { return u16(SceneBattleProcessor::Instance()->GetCurrFPS()); }

// ---- the beginning

void BattleFrame::_initUI_multiPve() {
    // Backdrop and panel change together, so the backdrop alone tells whether the panel is open.
    // The handlers keep copies of this lambda, since the local one is gone when they run.
    const auto toggle = [this](bool show) { Visible({{Backdrop, show}, {QuickPanel, show}}); };
    Click("CanvasMultiPveChat.CanvasChat", [=, this] { toggle(!Get(Backdrop)->isVisible()); });
    Click(Backdrop, [=] { toggle(false); });
    Click(Spell, [this](D_Control* button) { SelectItem(button, Select_Magic); });
    // The slot of the next hero is left out, as he can't be sent yet.
    for (int slot = 0; slot < Active; ++slot)
        _heroSlot(slot)->OnClick([this](D_Control* cell) { SelectItem(cell, Select_Hero); });
    HideLeftovers({"CanvasPassLabel"});
}

void BattleFrame::_initMultiPve() {
    constexpr int Round = 1502;
    Visible({{Bar, isHere()}, {Partner, isHere()}, {"CanvasPass", false}});
    // Entries left from an earlier battle would otherwise be given back in this one.
    m_pendingPlaces.clear();
    if (!isHere()) return;
    Visible({{"CanvasSoldier", false}, {"CanvasMagic", false}, {"CanvasRightTop", false}, {"CanvasDamage", false}});
    _placeBar();
    m_left = float(StaticDB::GetMultiPveSettings().time);
    TextId(BattleScreen::Phase, Round);
    m_battle.hasBegun = true;
    _initMultiChatInfo();
    _initMultiPveMagic();
    // Applied in both cases, so that neither label keeps its state from an earlier battle.
    ShowMultiPveFriendLeaveClew(m_friendLeftPending);
    // A step of 0 takes nothing off the clock.
    _updateMultiPve(0);
}

// The protector stands in the same row, before the heroes.
void BattleFrame::_placeBar() {
    D_Control *protector = Get(BattleScreen::ProtectorPanel), *bar = Get(Bar);
    const float gap = float(GetFixedPos(10)), x = protector->getPositionX();
    protector->setPositionY(0);
    // The bar moves only if it would come too close. With the protector at 20, 100 wide and a gap
    // of 10, it starts at 130 or further right. Mirrored, its right edge has to end a gap before
    // the protector. A second call moves it no further.
    bar->setPositionX(IsArial() ? std::min(bar->getPositionX(), x - gap - float(bar->_width()))
                                : std::max(bar->getPositionX(), x + gap + float(protector->_width())));
}

// Slots count from 0 but the controls from 1: slot 0 is Hero_1, and slot 4, for the next hero, is
// Hero_5.
D_Canvas* BattleFrame::_heroSlot(int slot) { return Get<D_Canvas>(FormatText("%s.Hero_%d", {Heroes, slot + 1})); }

// Finds a hero who has been sent as well, since his slot keeps the tag until he falls. Null for
// heroes still waiting and for those whose slot has passed on.
D_Canvas* BattleFrame::_activeSlotOf(int hero) {
    for (int slot = 0; slot < Active; ++slot)
        if (D_Canvas* cell = _heroSlot(slot); cell->getTag() == hero) return cell;
    return nullptr;
}

// The server sends the heroes in any order.
void BattleFrame::_initBattleHero_multiPve(const std::vector<Hero*>& heroes) {
    constexpr int Shown = Active + 1;
    BattleScreen::ShowProtector(*this, heroes);
    m_battle.selected = nullptr;
    // Copies the pointers, not the heroes, so these have to live until ResetCanvasHeroHp drops the
    // list.
    m_undrawnHeroes = heroes;
    std::ranges::shuffle(m_undrawnHeroes, std::minstd_rand(u32(rand())));
    // Draws from the end of the shuffled list. An empty list gives null, which hides the slot.
    const auto take = [this]() -> Hero* {
        if (m_undrawnHeroes.empty()) return nullptr;
        Hero* hero = m_undrawnHeroes.back();
        m_undrawnHeroes.pop_back();
        return hero;
    };
    for (int slot = 0; slot < Active; ++slot) _updateMultiPveHeroCanvas(slot, take());
    // Comes after the four slots have drawn. Of seven heroes three are left then: one becomes the
    // next and two stay in the list.
    _drawNextHero();
    if (int(heroes.size()) >= Shown) SelectItem(_heroSlot(0), Select_Hero);
}

void BattleFrame::_updateMultiPveHeroCanvas(int slot, Hero* hero) {
    D_Canvas* cell = _heroSlot(slot);
    cell->setVisible(hero);
    // The tag is how _activeSlotOf finds the hero. Empty keeps a slot without one from being found
    // or selected.
    cell->setTag(hero ? int(hero->id) : Empty);
    // The slot after the active ones is drawn like the others but doesn't react to touch.
    cell->SetTouchEnable(hero && slot < Active);
    cell->setScale(1);
    cell->Visible({{"ImageSelected", false}, {"ImgDead", false}, {"ProgressHp", hero}});
    cell->HideLeftovers({"ImgBkg1"});
    if (!hero) return;
    auto* head = cell->Get<D_HeroNewCanvas>("HeroNewCanvas");
    head->SetHero(hero, 0);
    head->ShowTalent(true);
    head->SetGray(false);
    BattleScreen::ShowHp(*cell, 100, 100, 0);
}

void BattleFrame::_drawNextHero() {
    // Counted before the next hero is taken out, so the label includes him: with three left it
    // says 3, though two remain in the list.
    const int left = int(m_undrawnHeroes.size());
    m_nextHero = left ? m_undrawnHeroes.back() : nullptr;
    if (left) m_undrawnHeroes.pop_back();
    _updateMultiPveHeroCanvas(Active, m_nextHero);
    Visible(HeroCounter, left > 0);
    TextId(HeroCounter, Phrase::Left, left);
    D_Control* label = Get(HeroCounter);
    // If heroes fall in quick succession, the old animation must not go on shrinking the label
    // while the new one starts at double size.
    label->stopAllActions();
    label->setScale(2);
    label->runAction(act::scaleTo(0.3f, 1));
}

// ---- how the heroes are

void BattleFrame::_multiPveHeroDead(int id) {
    D_Canvas* cell = _activeSlotOf(id);
    if (!cell) return;
    // The choice is dropped before the slot gets another hero, who would otherwise appear under a
    // choice made for the fallen one.
    if (m_battle.selected == cell) _select(nullptr);
    int slot = 0;
    while (_heroSlot(slot) != cell) ++slot;
    // The pointer is copied because _drawNextHero overwrites m_nextHero; the slot is filled first
    // and the following hero drawn after that.
    if (Hero* next = m_nextHero) {
        _updateMultiPveHeroCanvas(slot, next);
        _drawNextHero();
    } else {
        // With nobody to follow, the slot keeps the picture of the fallen hero but loses his id,
        // so later news of him finds no slot.
        cell->setTag(Empty);
        cell->SetTouchEnable(false);
        cell->Visible({{"ImgDead", true}, {"ProgressHp", false}});
    }
    // One less than the slot, so that the search begins at the slot itself and a hero who has just
    // moved in comes first. For slot 0 this is -1, and the first step gives 0.
    if (!m_battle.selected) _selectNextSlot(slot - 1);
}

// Goes by the pictures: a slot that has been refilled hides ImgDead again, so this becomes true
// when the four slots show heroes who fell without a successor.
bool BattleFrame::IsMultiPveAllHeroDead() {
    for (int slot = 0; slot < Active; ++slot)
        if (!_heroSlot(slot)->Get("ImgDead")->isVisible()) return false;
    return true;
}

void BattleFrame::_updateMultiPveHeroHp(int hero, i32 most, i32 hp, i32 shield) {
    if (D_Canvas* cell = _activeSlotOf(hero)) BattleScreen::ShowHp(*cell, most, hp, shield);
}

void BattleFrame::ResetCanvasHeroHp() {
    m_undrawnHeroes.clear();  // the heroes aren't needed any more
    m_nextHero = nullptr;
    // The pointers above are dropped even if the frame was never built; the bars need its
    // controls.
    if (!GetRoot()) return;
    // Runs up to and including Active, so the slot of the next hero is reset too.
    for (int slot = 0; slot <= Active; ++slot) _heroSlot(slot)->Get<D_ProgressEx>("ProgressHp")->SetContentValue(100);
}

// ---- sending

void BattleFrame::_sendPlace(int object, u8 kind, int x, int y) {
    constexpr u16 Patience = 105;  // frames
    const u16 now = currentFrame();
    // Noted so that the answer can be matched and a missing one noticed: sent at frame 1000, the
    // unit is given back from frame 1105 on.
    m_pendingPlaces.push_back({.frame = now, .deadline = u16(now + Patience), .object = u16(object), .kind = kind});
    BattleOperationPlace place{};
    place.frame = now;
    place.user = ::GetUserId();
    place.object = u16(object);
    place.x = u16(x);
    place.y = u16(y);
    place.kind = kind;
    MultiPve_RequestBattlePlaceObject(place);
}

// A round runs from the server's first frame until its end is flagged. Before and after that,
// nothing may be sent.
static bool isRunning() {
    return !GetDungePlayer()->GetMultiPveRoundEndTag() && GetDungePlayer()->GetMultiBattleCurServerFps() >= 1;
}

int BattleFrame::_multiPveSendSoldier(int* x, int* y, int hero) {
    if (!isRunning() || BattleScreen::IsDefended(x, y)) return NotSent;
    D_Canvas* cell = _activeSlotOf(hero);
    // Having the hero in a slot isn't enough: the dungeon player's own list for the server has to
    // know him too.
    if (!cell || !GetDungePlayer()->Server_MultiBattle_GetBattleHero(hero)) return NotSent;
    _sendPlace(hero, BattleOperationPlace::Hero, *x, *y);
    int slot = 0;
    while (_heroSlot(slot) != cell) ++slot;
    // Greyed at once, without waiting for the answer, so that he can't be sent twice. giveBack
    // undoes this if the answer doesn't come.
    _markSpent(cell);
    _selectNextSlot(slot);
    return Select_Hero;
}

// Selects the next filled slot after this one, or else the first.
void BattleFrame::_selectNextSlot(int after) {
    // Goes round in a circle: after slot 2 come 3, 0, 1 and at last 2 itself. Spent and empty
    // slots are skipped, and if no slot will do, the choice stays as it is.
    for (int step = 1; step <= Active; ++step)
        if (D_Canvas* cell = _heroSlot((after + step) % Active); cell->IsTouchEnable() && cell->getTag() != Empty)
            return SelectItem(cell, Select_Hero);
}

int BattleFrame::_multiPveSendMagic(int x, int y, int magic) {
    // The button is locked only when CreateMagic runs, so between request and answer this check is
    // what stops a second cast.
    const bool isPending = std::ranges::any_of(m_pendingPlaces, [=](const PendingPlace& place) {
        return place.kind == BattleOperationPlace::Spell && place.object == magic;
    });
    // The visible timer stands for a spell that is still cooling down.
    if (!isRunning() || isPending || Get<D_Canvas>(Spell)->Get("CDTimer")->isVisible()) return NotSent;
    _sendPlace(magic, BattleOperationPlace::Spell, x, y);
    _select(nullptr);
    return Select_Magic;
}

// ---- news from the server

void BattleFrame::DealPlaceInfo(const BattleOperationPlace& place) {
    if (place.kind == BattleOperationPlace::Hero) DealPlaceInfoWithHeroState(place.object);
}

void BattleFrame::DealPlaceInfoWithHeroState(int hero) {
    // Entries are just marked here; UpdateUserPlaceInfoMgr removes them. This is done even while
    // the frame is hidden, so the hero isn't given back later.
    for (PendingPlace& place : m_pendingPlaces)
        if (place.kind == BattleOperationPlace::Hero && place.object == hero) place.isDone = true;
    D_Canvas* cell = IsShow() ? _activeSlotOf(hero) : nullptr;
    // A cell that can still be touched was given back in the meantime, or the hero was not sent
    // from here; now that he is confirmed, it is greyed.
    if (cell && cell->IsTouchEnable()) _markSpent(cell);
}

// The spell is cast in the scene for either player. What follows concerns the button and is done
// just for the player's own spell.
void BattleFrame::CreateMagic(const BattleOperationPlace& place) {
    constexpr int Level = 1;
    if (BattleScene* scene = SceneManager::GetInstance()->GetBattleScene())
        scene->AddMagic(place.object, Level, place.x, place.y);
    if (place.user != ::GetUserId() || !IsShow()) return;
    for (PendingPlace& pending : m_pendingPlaces)
        if (pending.kind == place.kind && pending.object == place.object) pending.isDone = true;
    D_Control* button = Get(Spell);
    // Locked until _showMagicReady unlocks it again.
    button->SetTouchEnable(false);
    button->StopUIEffect();
    if (m_battle.selected == button) _select(nullptr);
    auto* timer = Get<D_TimerImage>(CoolDown);
    // Besides showing the time, the visible timer makes _multiPveSendMagic refuse another cast.
    timer->setVisible(true);
    timer->RunCDTime(float(StaticDB::GetMultiPveMagicCd(place.object)),
                     {this, &BattleFrame::_multiPveCoolDownCallBack});
}

// Makes the spell usable: at the beginning, and when a request was not answered. Hiding the timer
// is part of that, because _multiPveSendMagic goes by its visibility.
void BattleFrame::_showMagicReady() {
    constexpr int Glow = 197;
    D_Control* button = Get(Spell);
    Visible(CoolDown, false);
    button->SetTouchEnable(true);
    button->StopUIEffect();
    button->PlayUIEffect(Glow);
}

void BattleFrame::_initMultiPveMagic() {
    // A player without a known spell gets no button, and the rest is skipped.
    const T_MagicInfo* magic = StaticDB::GetMagicInfo(u16(GetDungePlayer()->GetMultiPlayerMagicId(::GetUserId())));
    Visible(Spell, magic);
    if (!magic) return;
    auto* button = Get<D_Canvas>(Spell);
    // The tag is the SkillID from the table entry, not the id by which the entry was found.
    button->setTag(magic->SkillID);
    button->Image("ImgMagic", magic->ImageIcon);
    button->Visible("ImageSelected", false);
    button->setScale(1);
    _showMagicReady();
}

// Undoes the grey and the lock of _markSpent but not the lost choice. Null comes from a hero who
// no longer has an active slot.
static void giveBack(D_Canvas* cell) {
    if (!cell) return;
    cell->SetTouchEnable(true);
    cell->Grey("HeroNewCanvas", false);
}

void BattleFrame::UpdateUserPlaceInfoMgr(float) {
    std::erase_if(m_pendingPlaces, [this](const PendingPlace& place) {
        const bool isLate = currentFrame() >= place.deadline;
        // Done entries go, and those still in time stay. An entry that is both done and late is
        // removed without giving anything back.
        if (place.isDone || !isLate) return place.isDone;
        place.kind == BattleOperationPlace::Spell ? _showMagicReady() : giveBack(_activeSlotOf(place.object));
        return true;
    });
}

// Gives back pending units, but none that have appeared already.
void BattleFrame::ResumeAllPlace() {
    // With the frame hidden, the entries are dropped without touching its controls.
    if (!IsShow()) return m_pendingPlaces.clear();
    // The list is emptied before the loop, which works on the old entries, so nothing here is
    // given back a second time later.
    for (const PendingPlace& place : std::exchange(m_pendingPlaces, {}))
        if (!place.isDone)
            place.kind == BattleOperationPlace::Spell ? _showMagicReady() : giveBack(_activeSlotOf(place.object));
}

// ---- the round

void BattleFrame::_updateMultiPve(float step) {
    DungePlayer* dungeon = GetDungePlayer();
    if (m_status == BattleStatus_Fight && !dungeon->GetMultiPveRoundEndTag()) {
        // The clock stands still until the server has counted its first frame. The time is cut off
        // at 0, which makes the exact test below work: 0.25 left and a step of 0.5 give 0.
        if (dungeon->GetMultiBattleCurServerFps() >= 1) m_left = std::max(m_left - step, 0.f);
        BattleScreen::ShowClock(*this, m_left);
        if (!m_left) {
            BattleScreen::HideBigClock(*this);
            // Leaves the fighting state, so this block isn't entered again until SetLevelInfo
            // starts another round.
            SetStatus(BattleStatus_Finishing);
        }
    }
    // The server's end, the end of the local fight and the result arrive separately, and the
    // report needs all three.
    const bool isOver = dungeon->GetMultiPveServerEndTag() && dungeon->GetMultiPveLocalLogicEndTag() &&
                        dungeon->GetMultiPveReceiveResultMsgTag();
    if (!isOver || dungeon->GetMultiPveReportFrameShowedTag()) return;
    // This method runs again and again, and the flag keeps the report from being opened each time.
    dungeon->SetMultiPveReportFrameShowedTag(true);
    MultiPveReportFrame::m_pThis->ShowResult();
    Visible(Partner, false);
}

void BattleFrame::SetLevelInfo(int round) {
    constexpr int Round = 34925;
    if (!IsShow()) return;
    Text("CanvasMultiPveChat.LabelLevel", "%s %d", GetTextInfo(Round), round);
    // Each round starts with the full time, whatever was left of the last one.
    m_left = float(StaticDB::GetMultiPveSettings().time);
    SetStatus(BattleStatus_Fight);  // the last round's time may have run out here before the server called it won
}

void BattleFrame::ShowMultiPvePassClew(int passed) {
    constexpr int Passed = 124035, Rounds = 5;
    if (!IsShow()) return;
    D_Control* notice = Get("CanvasPass");
    // Otherwise the end of an earlier notice's sequence would hide this one too soon.
    notice->stopAllActions();
    notice->setVisible(true);
    // The last fade left the notice transparent, so showing it isn't enough.
    notice->setOpacity(255);
    notice->SetRecursiveCascadeOpacityEnabled(true);
    Text("CanvasPass.Label", "%d/%d %s", passed, Rounds, GetTextInfo(Passed));
    notice->runAction(act::sequence({act::delay(2), act::fadeOut(1), act::hide()}));
}

// ---- the partner

void BattleFrame::_initMultiChatInfo() {
    Visible({{Backdrop, false},
             {QuickPanel, false},
             {"CanvasMultiPveChat.CanvasMultiPveQuickSelfMsg", false},
             {"CanvasMultiPveChat.CanvasMultiPveQuickFriendMsg", false}});
    _fillQuickMessages();
    Text("CanvasMultiPveChat.LabelFriendName", PlainText(MultiBattleFrame::m_pThis->GetOtherPlayerInfo().name));
    // Besides writing the label, this refills the clock and sets the status to fighting.
    SetLevelInfo(GetDungePlayer()->GetMultiPveCurRound());
}

static void widen(D_Control& control, int width) { control.setContentSize({float(width), float(control._height())}); }

// At the right edge, or at the left one where reading begins at the right.
static void placeAside(D_Control& control, float whole, int gap) {
    // In a space of 1000, a control 300 wide with a gap of 30 goes to 670, or to 30 when mirrored.
    // The width enters into this, so it has to be final before the call.
    control.setPositionX(IsArial() ? float(gap) : whole - float(control._width() + gap));
}

void BattleFrame::_fillQuickMessages() {
    const T_MultiPveShortCut& words = StaticDB::GetMultiPveShortCut();
    // Emptied first, so that filling them again doesn't double the entries.
    for (const char* list : {Emojis, Messages}) Get<D_ListBox>(list)->RemoveAll();
    const auto add = [this](const char* list, int value, int kind, const char* path) {
        D_Canvas* row = Get<D_ListBox>(list)->Append();
        D_Control* cell = row->Get(path);
        cell->setVisible(true);
        cell->setTag(value);
        // The handler keeps copies; the list's name is a constant of this file, so the pointer
        // stays valid.
        row->Click(path, [=, this](D_Control* clicked) { _sendQuickChat(kind, clicked, list); });
        return row;
    };
    for (int emoji : words.emojiIds) add(Emojis, emoji, 0, "Item_1")->Image("Item_1.Img", "icon/emoji/%d.png", emoji);
    // The least width of the panel; a longer message makes it wider.
    int widest = GetFixedPos(378);
    for (int text : words.shortcutIds) {
        D_Canvas* row = add(Messages, text, 1, "CanvasItem");
        row->TextId("CanvasItem.LabelContent", text);
        widest = std::max(widest, int(row->Get<D_Label>("CanvasItem.LabelContent")->getFontContentSize().width));
    }
    auto* panel = Get<D_Canvas>(QuickPanel);
    const int width = widest + GetFixedPos(10);
    for (const char* part : {"ListEmoji", "ListBoxMsg", "ImgEmojiBkg", "ImgBkg"})
        if (D_Control* control = panel->GetControl(part)) widen(*control, width);
    widen(*panel, width);
    // Comes after the widening, because the position depends on the panel's width.
    placeAside(*panel, float(Get(Partner)->_width()), GetFixedPos(130));
}

void BattleFrame::_sendQuickChat(int kind, D_Control* cell, const char* list) {
    if (!Get<D_ListBox>(list)->IsClicked()) return;
    // Sends the kind, 0 for an emoji and 1 for a text, with the id that _fillQuickMessages put in
    // the tag.
    MultiPve_RequestQuickChat(kind, cell->getTag());
    Visible({{Backdrop, false}, {QuickPanel, false}});
}

void BattleFrame::UpdateMultiPveChatContent(bool isSelf, bool isEmoji, int value) {
    constexpr float Seconds = 2.5f;
    const T_MultiPveShortCut& words = StaticDB::GetMultiPveShortCut();
    // Ids that aren't among the known emojis or messages are ignored, so neither a missing picture
    // nor a strange text can appear.
    if (!GetRoot() || !std::ranges::count(isEmoji ? words.emojiIds : words.shortcutIds, value)) return;
    auto* bubble = Get<D_Canvas>(isSelf ? "CanvasMultiPveChat.CanvasMultiPveQuickSelfMsg"
                                        : "CanvasMultiPveChat.CanvasMultiPveQuickFriendMsg");
    bubble->Visible({{"ImgEmoji", isEmoji}, {"LabelContent", !isEmoji}});
    if (isEmoji)
        bubble->Image("ImgEmoji", "icon/emoji/%d.png", value);
    else
        bubble->TextId("LabelContent", value);
    // The bubble is fitted to its content plus a margin, so the content has to be set before it is
    // measured here.
    const int width = isEmoji ? bubble->Get("ImgEmoji")->_width() + GetFixedPos(55)
                              : int(bubble->Get<D_Label>("LabelContent")->getFontContentSize().width) + GetFixedPos(60);
    if (D_Control* ground = bubble->GetControl("ImgContent")) widen(*ground, width);
    widen(*bubble, width);
    placeAside(*bubble, D_UI::GetScreenSize().width, GetFixedPos(30));
    // A second message within 2.5 seconds would otherwise be hidden by the first one's timer.
    bubble->stopAllActions();
    bubble->setVisible(true);
    bubble->runAction(act::sequence({act::delay(Seconds), act::hide()}));
}

void BattleFrame::ReflashMultiPveFriendHeroNum(int count) {
    constexpr int ToCome = 124058;
    if (IsShow()) TextId("CanvasMultiPveChat.LabelFriendHeroNum", ToCome, count);
}

void BattleFrame::ShowMultiPveFriendLeaveClew(bool hasLeft) {
    // The two labels exclude each other: once the partner has left, the number of his heroes no
    // longer shows.
    Visible({{"CanvasMultiPveChat.LabelFriendLeave", hasLeft}, {"CanvasMultiPveChat.LabelFriendHeroNum", !hasLeft}});
}
