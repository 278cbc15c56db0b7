/*
 * Runs a round of prize cells with a moving light, and chests that open at certain numbers of
 * spins. _spin locks the buttons and sends the request; the answer updates the shared info, counts
 * the hits by cell in m_pending and starts the light, which LoadFrame moves. Once it is slow,
 * _light moves each pending cell it reaches to m_hits, and when none is left _playEnd unlocks the
 * buttons and lets the prizes fly. m_lit is the lit cell, and a negative value means that no light
 * is running.
 */
#include "Classes/UI/Event/Lottery/TruntableFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/Logic/Event/TimedEvents.h"
#include "Classes/Logic/Game/AudioManager.h"
#include "Classes/Logic/Mail/MailRoom.h"
#include "Classes/Logic/Tools/ToastFor.h"
#include "Classes/Net/SessionEvents.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/FlyToMail.h"
#include "Classes/UI/Common/ShowRewardPopInfo.h"
#include "Classes/UI/Event/ActivityExNewFrame.h"
#include "Classes/UI/Event/Lottery/ActivityExTruntableSubFrame.h"
#include "Classes/UI/Event/Lottery/CoinPurse.h"
#include "Classes/UI/Event/PrizePicture.h"
#include "Classes/UI/Reward/GetRewardFrame.h"
#include "engine/Action.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

constexpr int Chests = MSG_RESP_AC_TAG_TRUNTABLE_INFO::Chests;
constexpr const char *OneSpin = "FormCanvas.Go_1", *TenSpins = "FormCanvas.Go_10";

static MSG_RESP_AC_TAG_TRUNTABLE_INFO& info() { return ActivityExTruntableSubFrame::m_pThis->GetInfo(); }
// Cells count from 0 in the code and from 1 in the layout.
static std::string pathOf(int cell) { return FormatText("FormCanvas.Item_%d", {cell + 1}); }

LotteryFrame::Told TruntableFrame::_event() const { return {info().activity, info().state}; }

void TruntableFrame::_initUI() {
    Click("#ImgAdd", [this] { OpenCoinPurse(this); });
    Click(OneSpin, [this] { _spin(1); });
    Click(TenSpins, [this] { _spin(10); });
    Get<D_Canvas>("RewardCanvas")->ForEach("Item_%d", 1, Chests, [this](D_Canvas& chest, int n) {
        chest.OnClick([this, n](D_Control*) { _openChest(n - 1); });
    });
    HideLeftovers({"#CanvasModel"});
}

void TruntableFrame::_initData() {
    Listen(SessionResumed, [this] {
        // Frees buttons that wait for an answer which may be lost, but leaves them locked while
        // the light runs.
        _enableSpins(m_lit < 0);
        _askAnew();
    });
    m_pending.clear();
    // Has to come before _showNumbers, which leaves the luck alone while a light is running.
    m_lit = -1;
    if (const AC_Outline_Info* outline = ActivityExNewFrame::m_pThis->GetOutlineInfo(info().activity))
        Text("#Name", ActivityExNewFrame::NameOf(*outline));
    _clearLights();
    _fillGrid();
    _showChests();
    _showNumbers();
    _enableSpins(true);
}

void TruntableFrame::Reflash() {
    if (!IsShow()) return;
    _showNumbers();
    _showChests();
}

// Prizes needn't be shown to the end, because they are in the mail already.
void TruntableFrame::Close(bool) {
    // Closes at once whatever the argument says. With m_lit at -1, LoadFrame no longer moves the
    // light.
    if (!IsShow()) return;
    m_pending.clear();
    m_lit = -1;
    _clearLights();
    LotteryFrame::Close(false);
}

D_ItemNewCanvas& TruntableFrame::_picture(int cell) {
    auto& place = *Get<D_Canvas>(pathOf(cell) + ".A");
    place.HideLeftovers({"Count"});
    D_ItemNewCanvas& picture = PrizePicture(place, "Img");
    picture.SetTouchEnable(true);  // tells what it is
    return picture;
}

void TruntableFrame::_fillGrid() {
    constexpr u8 Rare = 2;
    for (int cell = 0; cell < Cells; ++cell) {
        const EventReward prize = m_grid.prizes[size_t(cell)];
        D_ItemNewCanvas& picture = _picture(cell);
        ShowPrize(picture, prize.Reward(), this);
        // Comes after ShowPrize, to replace the icon set there.
        if (prize.kind == GoodsKind::Hero) picture.Image("ImageIcon", "ui/res/giftbag/type_12.png");
        Image(pathOf(cell) + ".Q.A_2",
              prize.mark == Rare ? "ui/res/Truntable/Red01.png" : "ui/res/Truntable/dot01.png");
    }
}

void TruntableFrame::_showNumbers() {
    constexpr int Spins = 1904;
    const int coins = ActivityExNewFrame::m_pThis->GetCoins(), price = info().price;
    TextId("Tip", Spins, int(info().spins));
    Text("#Num_Res", "%d", coins);
    ShowPrice(*this, std::string(OneSpin) + ".Num", price);
    ShowPrice(*this, std::string(TenSpins) + ".Num", 10 * price);
    // While the light runs the old luck stays; _playEnd resets m_lit and then shows the new one.
    if (m_lit < 0) Text("FormCanvas.LuckyNum", "%d%%", int(info().luck));
}

// ---- chests, which so many spins open

static TruntableChest* reached(int spins) {
    auto& event = info();
    for (size_t i = 0; i < std::min<size_t>(event.chestCount, Chests); ++i)
        if (event.chests[i].spins == spins) return &event.chests[i];
    return nullptr;
}

void TruntableFrame::Server_RespAcTruntableCountReward(const MSG_RESP_AC_TAG_TRUNTABLE_COUNTREWARD* message) {
    m_chests = *message;
    // Keeps the sort below within the array, whatever count the server sends.
    m_chests.count = u8(std::min<size_t>(m_chests.count, m_chests.chests.size()));
    std::array<EventReward, 10> chests = m_chests.chests;
    // The row shows the chests in this order, fewest spins first. Entries past the count stay out
    // of the sort, so they can't get among the real ones.
    std::stable_sort(chests.begin(), chests.begin() + m_chests.count,
                     [](const EventReward& a, const EventReward& b) { return a.number < b.number; });
    m_chests.chests = chests;
    Reflash();
}

// A chest that isn't reached is grey, one that is reached glows, and a claimed one shows another
// picture and takes no clicks.
void TruntableFrame::_showChests() {
    constexpr int Glow = 437;
    Get<D_Canvas>("RewardCanvas")->ForEach("Item_%d", 1, Chests, [&](D_Canvas& cell, int n) {
        cell.setVisible(n <= m_chests.count);
        // Before the return, so that a cell which is now hidden loses its glow too.
        cell.StopUIEffect(true);
        if (n > m_chests.count) return;
        cell.HideLeftovers({"s"});
        const int spins = m_chests.chests[size_t(n - 1)].number;
        const TruntableChest* state = reached(spins);
        const bool isClaimed = state && state->isClaimed;
        cell.Text("Num", "%d", spins);
        cell.Image("Img", isClaimed ? "ui/res/Truntable/item5000_1.png" : "icon/bag/item5000.png");
        cell.Grey("Img", !state);
        cell.SetTouchEnable(!isClaimed);
        if (state && !isClaimed) cell.PlayUIEffect(Glow);
    });
}

void TruntableFrame::_openChest(int chest) {
    constexpr int AsPrize = 7;
    const EventReward reward = m_chests.chests[size_t(chest)];
    const TruntableChest* state = reached(reward.number);
    // A chest that can't be claimed just shows what is in it.
    if (!state || state->isClaimed) return ShowRewardPopInfo(reward.Reward(), this, AsPrize);
    // The request names the chest by its number of spins, not by its place in the row.
    if (HasMailRoom()) RequestAcTruntableGain(info().activity, reward.number);
}

void TruntableFrame::Server_RespAcTruntableGain(const MSG_RESP_AC_TRUNTABLE_GAIN* message) {
    enum { Over = 1, Changed };
    if (message->result == Over || message->result == Changed) Close(false);
    if (message->result) return;
    NC::Notify(EventNewsTold, u8(message->activity), u8(message->isSeen));
    // If the answer is for another event or an unknown chest, nothing is marked and no reward is
    // shown.
    TruntableChest* chest = message->activity == info().activity ? reached(message->reward.number) : nullptr;
    if (!chest) return;
    chest->isClaimed = 1;
    Reflash();
    GetRewardFrame::m_pThis->ShowRewards({message->reward.Reward()}, GetRewardFrame::Source_Turntable);
}

// ---- a spin

void TruntableFrame::_enableSpins(bool enable) {
    for (const std::string button : {OneSpin, TenSpins}) {
        Get(button)->SetTouchEnable(enable);
        Grey(button + ".Bkg", !enable);
    }
}

void TruntableFrame::_spin(int times) {
    const int price = info().price;
    // The price is tested for 0 before it divides. At a price of 30, 299 coins make 9 spins, too
    // few for ten, while 300 make 10.
    if (Refuse(!price || ActivityExNewFrame::m_pThis->GetCoins() / price < times, Phrase::TooFewCoins) ||
        !HasMailRoom())
        return;
    _enableSpins(false);
    RequestAcTruntableBegin(info().activity, times);
}

void TruntableFrame::Server_RespAcTruntableBegin(const MSG_RESP_AC_TRUNTABLE_BEGIN* message) {
    enum { Over = 1, Changed, TooFewCoins, NoRoom, Wrong };
    if (message->result == Over || message->result == Changed || message->result == Wrong) Close(false);
    ToastFor(message->result, {{TooFewCoins, Phrase::TooFewCoins}, {NoRoom, Phrase::MailboxFull}});
    NC::Notify(EventNewsTold, u8(message->activity), u8(message->isSeen));
    auto& event = info();
    if (message->activity != event.activity) return;
    if (message->result) {
        // After a refusal that leaves the screen open, the player can try again.
        if (IsShow()) _enableSpins(true);
        return;
    }
    ActivityExNewFrame::m_pThis->SetCoins(message->coins);
    event.spins = message->spins;
    event.luck = message->luck;
    for (size_t i = 0; i < std::min<size_t>(m_chests.count, m_chests.chests.size()); ++i) {
        const int spins = m_chests.chests[i].number;
        // Opens the chests that the new count has reached, without asking the server again: if
        // spins go from 48 to 58, a chest at 50 is added as unclaimed. The other checks keep out
        // duplicates and stay within the array.
        if (spins <= event.spins && !reached(spins) && event.chestCount < Chests)
            event.chests[event.chestCount++] = {u16(spins), 0, 0};
    }
    if (!IsShow()) return;
    m_pending.clear();
    // Hits count from 1 and m_pending from 0, and hits outside the grid are skipped. Hits 3, 3, 7
    // give cell 2 twice and cell 6 once.
    for (const u8 hit : message->hits())
        if (hit >= 1 && hit <= Cells) ++m_pending[hit - 1];
    // Before Reflash, so that m_lit is set and the new luck isn't shown yet. Without a valid hit
    // the light ends at once.
    _playBegin();
    Reflash();
}

// ---- the light, counted in frames

void TruntableFrame::_playBegin() {
    _enableSpins(false);  // a lost answer comes when the buttons work again
    m_stepFrames = 1;
    m_stepGrowth = 0.008;
    // Starting at -1 gives the first cell one frame more: the light leaves it on the second call
    // of LoadFrame and then moves on each call.
    m_frames = -1;
    m_slowSteps = 0;
    m_canStop = false;
    _clearLights();
    _light(0);
}

void TruntableFrame::LoadFrame() {
    constexpr double Slowest = 6, Faster = 0.1;
    constexpr int SlowsFrom = 9;
    if (m_lit < 0) return;
    // The light slows down once it has stepped on from cell 9 or later. The growth itself grows
    // every frame (0.008, 0.108, 0.208...), so a step's length goes from 1 to 6.588 frames in
    // eleven frames. The twelfth lets the light land, and from then on a step takes 7 frames.
    if (m_slowSteps) {
        if (m_stepFrames < Slowest) {
            m_stepFrames += m_stepGrowth;
            if (m_stepGrowth < Slowest) m_stepGrowth += Faster;
        } else {
            m_canStop = true;
        }
    }
    if (++m_frames < m_stepFrames) return;
    m_slowSteps += m_lit >= SlowsFrom;
    m_frames = 0;
    _light((m_lit + 1) % Cells);
}

// The pulse of a hit repeats forever, so its actions are stopped and not just hidden.
void TruntableFrame::_clearLights() {
    m_hits = {};
    EndFlights(m_flights);
    for (int cell = 0; cell < Cells; ++cell) {
        auto& place = *Get<D_Canvas>(pathOf(cell));
        D_Control *light = place.Get("A.Sel"), *frame = place.Get("Q.A_1");
        light->stopAllActions();
        frame->stopAllActions();
        light->StopUIEffect(true);
        place.Visible({{"A.Sel", false}, {"A.Num", false}, {"Q.A_1", false}});
    }
}

// The light leaves a trail that fades.
void TruntableFrame::_light(int lit) {
    enum { Step = 1057, Hit = 1058 };
    for (int cell = 0; cell < Cells; ++cell)
        if (!m_hits[size_t(cell)]) Visible(pathOf(cell) + ".Q.A_1", cell == lit);
    // A cell already hit keeps its pulse when the light passes again. Elsewhere the last fade has
    // left the light transparent, so it is made opaque before it fades anew.
    if (!m_hits[size_t(lit)]) {
        D_Control* light = Get(pathOf(lit) + ".A.Sel");
        light->stopAllActions();
        light->setVisible(true);
        light->setOpacity(255);
        light->runAction(act::fadeOut(1));
    }
    // _land has to follow the trail, because it replaces the fade just begun with the pulse.
    AudioManager::m_pThis->PlayEffect(_land(lit) ? Hit : Step, false);
    // Before _playEnd, which sets m_lit to -1; the other way round the light would go on.
    m_lit = lit;
    if (m_pending.empty()) _playEnd();
}

bool TruntableFrame::_land(int cell) {
    constexpr int Mark = 438;
    // Until the light may stop, it passes won cells without landing. A cell won several times is
    // landed on once and shows the number, such as X2.
    const auto won = m_canStop ? m_pending.find(cell) : m_pending.end();
    if (won == m_pending.end()) return false;
    auto& place = *Get<D_Canvas>(pathOf(cell));
    place.Visible({{"A.Sel", true}, {"Q.A_1", true}, {"A.Num", won->second > 1}});
    for (const char* part : {"A.Sel", "Q.A_1"}) {
        D_Control* light = place.Get(part);
        light->stopAllActions();
        light->setOpacity(255);
        light->runAction(act::forever(act::sequence({act::fadeTo(1, 80), act::fadeTo(1, 200)})));
    }
    m_hits[size_t(cell)] = won->second;
    place.Text("A.Num", "X%d", won->second);
    place.Get("A.Sel")->PlayUIEffect(Mark);
    // Comes last, because won is read up to here.
    m_pending.erase(won);
    return true;
}

void TruntableFrame::_playEnd() {
    m_lit = -1;
    _enableSpins(true);
    _showNumbers();
    std::vector<Mailed> mailed;
    for (int cell = 0; cell < Cells; ++cell)
        if (m_hits[size_t(cell)]) mailed.push_back({Get(pathOf(cell) + ".A"), m_grid.prizes[size_t(cell)].Reward()});
    m_flights = FlyToMail(Get("FormCanvas"), mailed);
}
