/*
 * Shows the championship's main screen: the best players, the player's own tier, stars and rank,
 * the camps of the season, the waiting reward and the battle button. The data comes from
 * Player_HeroChampionship; opening the screen asks the server for news and meanwhile draws what is
 * known, and RespHeroChampionshipInfo draws it all again with the answer. Update keeps the button
 * and the times current and sends the delayed request that RefreshDailyData sets up. _battle
 * decides what the button stands for, and both its look and its tap go by that answer.
 */
#include "Classes/UI/Arena/HeroChampionshipFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Championship.h"
#include "Classes/Logic/Arena/Player_HeroChampionship.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/CampDungeon/Player_Camp.h"
#include "Classes/Logic/Game/FunctionHelp.h"
#include "Classes/Logic/Hero/CHeroTeamMgr.h"
#include "Classes/Logic/Tools/PlaceAfter.h"
#include "Classes/Logic/Tools/PlainText.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/EventHelpFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"
#include "Classes/UI/System/UserOptAlertFrame.h"
#include "uitoolkit/Lacking.h"

constexpr const char *Player = "CanvasMain.PlayerInfoCanvas", *Waiting = "CanvasMain.CanvasWaiting",
                     *Fight = "CanvasMain.BtnBattle", *FightLabel = "CanvasMain.BtnBattle.Label",
                     *RewardRow = "CanvasMain.RewardCanvas";
constexpr int NotOpen = 117049, LineUpsLocked = 117053, MoreBattles = 41;

static Player_HeroChampionship* state() { return Player_HeroChampionship::m_pThis; }
static std::string in(const char* canvas, const char* control) { return FormatText("%s.%s", {canvas, control}); }

void HeroChampionshipFrame::_initUI() {
    Click("CanvasMain.BtnHelp", [this] { EventHelpFrame::m_pThis->Show(this, EventHelp_Championship); });
    Click(in(Player, "RankImg"), [] { state()->OpenRanking(); });
    Click("CanvasMain.BtnFormation", &HeroChampionshipFrame::_editLineUp);
    Click(Fight, &HeroChampionshipFrame::_fight);
    Click("CanvasMain.BtnReward", [] { RequestHeroChampionshipReward(); });
}

void HeroChampionshipFrame::_setText() {
    SetTitle(GetTextInfo(117024));
    const std::pair<std::string, int> Texts[] = {{"CanvasMain.LeftCanvas.RankTip", 36531},
                                                 {in(Player, "MyRankTitle"), 117059},
                                                 {in(Player, "MyRankNumTitle"), 117060},
                                                 {in(Player, "CampTitle"), 125649},
                                                 {"CanvasMain.BtnFormation.Label", Phrase::Teams},
                                                 {"CanvasMain.BtnReward.Label", Phrase::Claim},
                                                 {in(RewardRow, "LastDamageTitle"), 117026},
                                                 {in(RewardRow, "MaxDamageTitle"), 117025},
                                                 {in(Waiting, "TitleLabel"), 127042}};
    for (const auto& [label, text] : Texts) TextId(label, text);
    for (int i = 0; i < 3; ++i) Text(FormatText("CanvasMain.LeftCanvas.NameCanvs_%d.NumGoldLab", {i}), "%d", i + 1);
    if (!IsArial()) _placeRewards();
}

// Pictures and numbers stand after the texts. From right to left they keep to the layout's columns.
void HeroChampionshipFrame::_placeRewards() {
    constexpr float Gap = 5;
    // The picture must be placed before the value, because the value takes its position from the
    // picture.
    const auto place = [this](const char* title, const char* picture, const char* value, float before) {
        D_Control* image = Get(in(RewardRow, picture));
        PlaceAfter(Get(in(RewardRow, title)), image, before);
        PlaceAfter(image, Get(in(RewardRow, value)), Gap);
    };
    place("LastDamageTitle", "Img1", "LastDamage", 0);
    // Uses -5 where the first row uses 0, so this picture stands a little closer to its title.
    place("MaxDamageTitle", "Img2", "MaxDamage", -Gap);
}

void HeroChampionshipFrame::_initData() {
    Listen(SessionResumed, [] { RequestHeroChampionshipInfo(); });  // the answer to a purchase may be lost
    // Asked for only if the game frame does not know this function yet; Update depends on the game
    // frame to tell whether the activity is open.
    if (!GameFrame::m_pThis->GetFunctionByIndex(Function_Championship)) RequestFunctionState();
    RequestHeroChampionshipInfo();
    // Draws the data at hand, so the screen is not blank or stale in its texts until the server
    // answers.
    RespHeroChampionshipInfo();
}

void HeroChampionshipFrame::RespHeroChampionshipInfo() {
    constexpr int Nobody = 117061, Season = 117062;
    // An answer can arrive after the player has closed the screen; the data is then left for the
    // next opening.
    if (!IsShow()) return;
    const MSG_RESP_HERO_CHAMPIONSHIP_INFO& info = state()->GetInfo();
    // Collected in an array so that the loop can index them. With a nameCount of 1, the first line
    // shows a name and the other two show the text for nobody.
    const std::string names[] = {info.first(), info.second(), info.third()};
    for (int i = 0; i < 3; ++i)
        Text(FormatText("CanvasMain.LeftCanvas.NameCanvs_%d.GoldPlayer", {i}),
             i < info.nameCount ? PlainText(names[i]) : GetTextInfo(Nobody));
    TextId(in(Player, "TipLabel"), Season, u32(info.season));
    _showTier();
    _showCamps();
    // Rank 0 stands for no rank, so a text takes the place of the number.
    if (info.rank)
        Text(in(Player, "MyRankNumLab"), "%d", u32(info.rank));
    else
        TextId(in(Player, "MyRankNumLab"), Phrase::NotTakingPart);
    _showReward();
    // This greys just the picture; a tap still reaches _editLineUp, which tells the player why it
    // refuses.
    Grey("CanvasMain.BtnFormation.ImgBkg", state()->GetStatus() != Championship_Open);
    // Brings the button and the times up to date at once. Zero seconds leave a running
    // m_refreshDelay as it is.
    Update(0);
}

void HeroChampionshipFrame::_showTier() {
    constexpr int Drawn = 3;
    const ChampionshipSegment* tier = StaticDB::GetChampionshipSegmentItem(u32(state()->GetInfo().segment));
    // Without a tier the player has 0 stars, picture 1 and the text for not taking part.
    const int stars = tier ? tier->StarNum : 0;
    TextId(in(Player, "MyRankLab"), tier ? tier->SegmentText : Phrase::NotTakingPart);
    Image(in(Player, "rank"), "icon/championship/%d.png", tier ? int(tier->SegmentId) : 1);
    // Up to three stars are drawn one by one, more as a number. With 2 stars the first two
    // pictures are visible; with 5 the row is hidden and StarMore shows x5.
    Visible(in(Player, "StarThree"), stars <= Drawn);
    Visible(in(Player, "StarMore"), stars > Drawn);
    Text(in(Player, "StarMore.StarNum"), "x%d", stars);
    for (int i = 0; i < Drawn; ++i) Visible(FormatText("%s.StarThree.StarCanvs_%d.StarImg", {Player, i}), i < stars);
}

void HeroChampionshipFrame::_showCamps() {
    constexpr int Places = 5;
    const std::vector<i32>* camps = StaticDB::GetChampCampType(state()->GetInfo().camps);
    for (int i = 0; i < Places; ++i) {
        const std::string path = FormatText("%s.CampCanvas.Camp_%d", {Player, i});
        const bool isUsed = camps && size_t(i) < camps->size();
        Visible(path, isUsed);
        // Must come before the read below, because camps may be null or have fewer than five
        // entries.
        if (!isUsed) continue;
        const int camp = (*camps)[size_t(i)];
        Image(path, "icon/Assemble/Camp%d.png", camp);
        Get(path)->setTag(Player_Camp::GetImgResByTypeId(u8(camp)));
        Click(path, &HeroChampionshipFrame::_IconClick);
    }
}

// A reward that waits must be claimed before the next battle.
void HeroChampionshipFrame::_showReward() {
    const MSG_RESP_HERO_CHAMPIONSHIP_INFO& info = state()->GetInfo();
    const ChampionshipSegment* tier = StaticDB::GetChampionshipSegmentItem(u32(info.segment));
    const ChampionshipChips chips = StaticDB::GetChampionshipChips();
    // A waiting reward goes first, then the value of the tier, then 0 for a player without one.
    // With no reward and a tier Value of 50 the label shows 50.
    Text(in(RewardRow, "LastDamage"), "%d", info.reward ? u32(info.reward) : tier ? u32(tier->Value) : 0);
    Text(in(RewardRow, "MaxDamage"), "%d-%d", chips.least, chips.most);
    Visible("CanvasMain.BtnReward", info.reward);
    Visible(Fight);
    // The button stays visible while a reward waits but takes no touch, so _fight does not run
    // from it.
    Get(Fight)->SetTouchEnable(!info.reward);
}

void HeroChampionshipFrame::RewardTaken() {
    // Must come before the line below: with the reward gone, _showReward writes the value of the
    // tier into the label, and the 0 then replaces it.
    RespHeroChampionshipInfo();
    if (IsShow()) Text(in(RewardRow, "LastDamage"), "0");
}

// ---- battles

HeroChampionshipFrame::E_Battle HeroChampionshipFrame::_battle(bool isTimed) {
    const MSG_RESP_HERO_CHAMPIONSHIP_INFO& info = state()->GetInfo();
    const bool isOpen = state()->GetStatus() == Championship_Open;
    if (!state()->IsHeroChampionshipOpen()) return Battle_NotOpen;
    // isTimed tells whether the current status still has time left. While the championship is open
    // that time must be running, and in the later status it must have run out. So open with time
    // left goes on, locked with time left is refused, and locked with none left goes on.
    if (isOpen != isTimed) return Battle_NotNow;  // once line-ups are locked, there is a pause first
    if (info.battles) return Battle_Fight;
    // Reached with no battles left. The item counts only while the championship is open; after
    // that just a purchase can help.
    if (isOpen && CItemMgr::m_pThis->CanUseItem(MoreBattles)) return Battle_UseItem;
    return info.purchases ? Battle_Buy : Battle_NoMore;
}

void HeroChampionshipFrame::_showBattleButton() {
    constexpr int Left = 117027, UseItem = 42028, Buy = 117054;
    const E_Battle battle = _battle(state()->GetStatusTime() >= 1);  // it shows full seconds
    const bool isLocked = state()->GetStatus() == Championship_Locked;
    // Relies on the order of E_Battle: the answers that refuse a battle must be declared before
    // Battle_Fight.
    Grey(in(Fight, "ImgBkg"), battle < Battle_Fight || state()->GetInfo().reward);
    // Once line-ups are locked, a missing battle is shown as a count marked as lacking instead of
    // the text for buying. Battle_Buy comes up only when info.battles is 0, so that count is 0.
    ShowLacking(*this, FightLabel, battle == Battle_Buy && isLocked);
    if (battle == Battle_UseItem || (battle == Battle_Buy && !isLocked))
        TextId(FightLabel, battle == Battle_UseItem ? UseItem : Buy);
    else
        TextId(FightLabel, Left, int(state()->GetInfo().battles));
}

void HeroChampionshipFrame::_fight() {
    constexpr int NotNow = 117034, NoMore = 117046;
    // A rest of less than one second still counts as time here, unlike on the button, which goes
    // by full seconds.
    const E_Battle battle = _battle(state()->GetStatusTime() > 0);
    // The three refusals exclude each other, so at most one message appears.
    if (Refuse(battle == Battle_NotOpen, NotOpen) || Refuse(battle == Battle_NotNow, NotNow) ||
        Refuse(battle == Battle_NoMore, NoMore))
        return;
    if (battle == Battle_UseItem) return void(FunctionHelp::WantToDo(Help_Item, MoreBattles, this));
    if (battle == Battle_Fight) return UserOptAlertFrame::m_pThis->SecondCheckByUserOpt(UserOpt_Championship, {});
    // Battle_Buy is the one answer left here, and the price depends on the purchases in the info.
    PayAlertFrame::m_pThis->DoPay(Pay_Credit, StaticDB::GetBuyCashNum(state()->GetInfo().purchases),
                                  PayAlert_AddChampionshipEntries, {}, this);
}

void HeroChampionshipFrame::_editLineUp() {
    // While the championship is not open the first text applies; the second is for a championship
    // that runs but whose line-ups can no longer change.
    if (Refuse(!state()->IsHeroChampionshipOpen(), NotOpen) ||
        Refuse(state()->GetStatus() == Championship_Locked, LineUpsLocked))
        return;
    Close(false);
    CHeroTeamMgr::m_pThis->GotoHeroChampionshipEdit();
}

// ---- time

void HeroChampionshipFrame::_showTime() {
    constexpr int EndsIn = 34848, BeginsIn = 34874;
    const bool waits = state()->GetStatus() == Championship_Waiting, isOpen = state()->IsHeroChampionshipOpen();
    for (const char* label : {"OverTimeTitle", "OverTime"}) Visible(in(Player, label), isOpen || waits);
    TextId(in(Player, "OverTimeTitle"), waits ? BeginsIn : EndsIn);
    // Before the start this is the time until it begins, afterwards the time until the season
    // ends, in line with the title chosen above.
    const u32 left = u32(waits ? state()->GetStatusTime() : state()->GetSeasonTime());
    const std::string text = left ? FormatTimeLeft(left) : "";
    Text(in(Player, "OverTime"), text);
    // At zero the label in the player's panel becomes empty, while this one keeps its last text.
    if (left) Text(in(Waiting, "TimeLabel"), text);
}

void HeroChampionshipFrame::Update(float seconds) {
    _showBattleButton();
    _showTime();
    Visible(Waiting, !GameFrame::m_pThis->IsOpenTeamActivity(Function_Championship));
    // Zero means that no request is due; without this return each later call would send one.
    if (m_refreshDelay <= 0) return;
    // Held at exactly 0, so that the test below is met once. With 0.02 seconds left and a step of
    // 0.03 the delay becomes 0 and one request goes out; the next call returns above.
    m_refreshDelay = std::max(m_refreshDelay - seconds, 0.f);
    if (!m_refreshDelay) RequestHeroChampionshipInfo();
}

void HeroChampionshipFrame::RefreshDailyData() {
    constexpr float Least = 3, More = 3;  // seconds, partly by chance, so that not all players ask the server at once
    // Gives 3 to 6 seconds: 3 if rand returns 0, 6 if it returns RAND_MAX. The delay is never 0,
    // which Update would take for no request. A second call before it has run out starts the wait
    // anew, so a single request follows.
    m_refreshDelay = Least + More * float(rand()) / float(RAND_MAX);
}
