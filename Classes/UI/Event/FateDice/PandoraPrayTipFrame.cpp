/*
 * Plays the answer to a prayer and leads on to the next one, by a button or, in a run, by itself.
 * SetAuto has to be called before the first request, as it decides how Show treats the answer. In
 * a run, Show adds the won dice to m_tally, _delayAutoNext waits, and _doAutoNext either sends the
 * next request or lets _showResult end the run with the rewards window. The timers of a run are
 * actions on the Stop button, so stopping its actions cancels them.
 */
#include "Classes/UI/Event/FateDice/PandoraPrayTipFrame.h"

#include "Classes/DBC/StaticDB_PandoraDice.h"
#include "Classes/Logic/Event/FateDice/Player_Pandora.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/UI/Event/FateDice/PandoraChangeFrame.h"
#include "Classes/UI/Event/FateDice/WonDice.h"
#include "Classes/UI/Reward/GainRewardPopFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_LabelBMFont.h"
#include "uitoolkit/D_ResImage.h"
#include "uitoolkit/Lacking.h"

using namespace engine;

constexpr const char *Place = "#A_%d", *Buttons = "CanvasMain.Btns", *Stop = "#ButtonStop", *Again = "#Btn_1",
                     *Enough = "#Btn_2";

void PandoraPrayTipFrame::_initUI() {
    Click(Again, &PandoraPrayTipFrame::_prayAgain);
    Click(Enough, [this] { Close(false); });
    // Just a mark: a die on the screen or on its way is still played, and _isOver ends the run
    // afterwards.
    Click(Stop, [this] { m_stops = true; });
}

void PandoraPrayTipFrame::_initData() {
    Listen(ResourceChanged, &PandoraPrayTipFrame::_refreshRes);
    Visible({{Buttons, true}, {Enough, true}, {Stop, false}});  // also after another screen has cut a prayer short
}

void PandoraPrayTipFrame::_rest() {
    if (!GetRoot()) return;
    ForEach(Place, 1, 2, [this](D_Canvas& place, int) {
        // Cancels a waiting _delayPlay as well, so a die from the last answer can't appear among
        // the next.
        place.stopAllActions();
        _stopUIEffect(&place);
        place.removeAllChildren();
        place.setVisible(false);
    });
    for (const char* path : {Again, Enough, Stop, "#Tip", "#Res"}) Get(path)->stopAllActions();
}

void PandoraPrayTipFrame::Close(bool animated) {
    // Comes first, so no timer of a run is left to send another prayer.
    _rest();
    BaseFrame::Close(animated);
    m_isAuto = false;
}

bool PandoraPrayTipFrame::RiseToTop(BaseFrame* above, BaseFrame* popped) {
    const BaseFrame* rewards = GainRewardPopFrame::m_pThis.existing();
    if (!rewards || popped != rewards || above != rewards) return BaseFrame::RiseToTop(above, popped);
    Close(false);
    return false;
}

// ---- an answer

void PandoraPrayTipFrame::Show(const MSG_RESP_FATE_DICE_PRAY* answer) {
    if (answer->result) {
        if (m_isAuto) {
            // A refused prayer counts as not spent, so this puts back the die that _doAutoNext
            // took off the tally.
            ++m_tally[m_spent];
            _showResult();
        }
        return;
    }
    const T_PandoraDice* prayed = StaticDB::GetPandoraDice(answer->prayed);
    std::vector<std::pair<const T_PandoraDice*, int>> dice;
    for (const FateDice die : answer->results())
        if (const T_PandoraDice* won = StaticDB::GetPandoraDice(die.kind)) dice.emplace_back(won, die.count);
    if (!prayed || dice.empty()) return;
    dice.resize(std::min<size_t>(dice.size(), 2));
    if (!IsShow()) Show();
    if (!GetRoot()) return;
    // Also cancels the ten-second timer of _doAutoNext, which would otherwise end the run although
    // the answer has come.
    _rest();
    m_won = dice[0].first;
    m_spent = 0;
    const auto height = [this](int n) { return float(Get(FormatText(Place, {n}))->_height()); };
    for (int i = 0; i < int(dice.size()); ++i) {
        const auto& [won, count] = dice[i];
        if (m_isAuto) m_tally[won->Id] += count;
        // A second die starts 0.55 seconds after the first, when that one has finished its tumble
        // of 0.5; in a run both start together.
        _playDice(*Get<D_Canvas>(FormatText(Place, {i + 1})), *prayed, *won, i && !m_isAuto ? 0.55f : 0,
                  i ? height(2) / height(1) : 1);
    }
    _judge(*prayed, *m_won, int(dice.size()));
    _offerNext(*m_won);
    if (m_isAuto) return _delayAutoNext();
    // _offerNext has to set the visibility before this, because _playDelayShow leaves hidden
    // controls alone.
    for (const char* path : {"#Res", Again, Enough}) _playDelayShow(path);
}

void PandoraPrayTipFrame::_playDice(D_Canvas& place, const T_PandoraDice& prayed, const T_PandoraDice& won, float delay,
                                    float scale) {
    place.setVisible(true);
    place.runAction(act::sequence({act::delay(delay), act::call([this, &place, &prayed, &won, scale] {
                                       _delayPlay(place, prayed, won, scale);
                                   })}));
}

// The die that was prayed with tumbles and bursts, and the won die appears with its level.
void PandoraPrayTipFrame::_delayPlay(D_Canvas& place, const T_PandoraDice& prayed, const T_PandoraDice& won,
                                     float scale) {
    constexpr float Tumbles = 0.5f;
    const auto code = [](int number) { return u16(u8(number)); };
    // From Quality 2 upwards, Type 1 gives codes from 0 and Type 2 codes from 10, so a code above
    // 9 means hollow. Quality 4 of Type 2 has code 12 and plays effects 658 and 678; of Type 1 it
    // has code 2 and plays 650 and 643.
    const u16 before = code(prayed.Quality - 2), after = code(10 * won.Type + won.Quality - 12);
    const bool isHollow = after > 9;
    _playUIEffect(
        &place, {u16(644 + before), u16(652 + before), u16(after + (isHollow ? 646 : 648)), u16(isHollow ? 678 : 643)});
    auto* level = D_LabelBMFont::create(std::to_string(won.Level), "font/Dice.fnt", 100);
    if (!level) return;
    place.setScale(scale);
    place.addChild(level, 9);
    level->setAnchor({0.5f, 0.5f});
    level->setScale(0.98f);
    level->setPosition({float(place._width()) / 2, float(place._height()) / 2 + 10});
    level->runAction(act::sequence({act::hide(), act::delay(Tumbles), act::show()}));
}

void PandoraPrayTipFrame::_judge(const T_PandoraDice& prayed, const T_PandoraDice& won, int results) {
    enum { Nothing = 0, Better = 194513, Two = 194514, TheSame = 194515, BetterHollow = 194516, Hollow = 194517 };
    constexpr Color Gold{255, 210, 72}, White{255, 255, 255}, Red{225, 50, 50};
    const bool isHigher = won.Level > prayed.Level, isLevel = won.Level == prayed.Level;
    // The first case that fits wins, and equal addresses mean the same row of the table. If a
    // prayer die of level 4 brings a hollow one of level 4, the text is red; at level 5 it's gold,
    // and at level 3 there's none.
    const auto [text, color] = results == 2              ? std::pair{int(Two), Gold}
                               : &won == &prayed         ? std::pair{int(TheSame), White}
                               : won.Type == prayed.Type ? std::pair{int(isHigher ? Better : Nothing), Gold}
                               : isLevel                 ? std::pair{int(Hollow), Red}
                                                         : std::pair{int(isHigher ? BetterHollow : Nothing), Gold};
    Visible("#Tip", text);
    if (!text) return;
    TextId("#Tip", text);
    Get<D_Label>("#Tip")->SetColor(color);
    _playDelayShow("#Tip");
}

void PandoraPrayTipFrame::_offerNext(const T_PandoraDice& won) {
    const bool again = won.CanPray();
    Visible({{Again, again}, {Enough, true}, {"#Res", again}, {Buttons, !m_isAuto}, {Stop, m_isAuto}});
    CentreRow(Get<D_Canvas>(Buttons), 20);
    if (!again) return;
    const TypeResInfoBig price = won.GetPrice();
    // Done after CentreRow, which moves the buttons, so that the price lines up with Again.
    Get("#Res")->setPositionX(Get(Again)->getPositionX());
    Get<D_ResImage>("#Res.Img")->SetResInfo(&price);
    _refreshRes(E_PlayerResType(RewardTypeChangeResType(price.kind)));
}

// Shows the result once the dice lie still.
void PandoraPrayTipFrame::_playDelayShow(const char* path) {
    D_Control* control = Get(path);
    // A control that _offerNext or _judge has hidden must stay so; the show at the end would
    // reveal it.
    if (!control->isVisible()) return;
    control->stopAllActions();
    control->runAction(act::sequence({act::hide(), act::delay(0.5f), act::show()}));
}

static bool canPay(const T_PandoraDice& die) {
    const TypeResInfoBig price = die.GetPrice();
    return GetResNumByRewardType(price) >= price.amount;
}

void PandoraPrayTipFrame::_refreshRes(E_PlayerResType type) {
    if (!IsShow() || !m_won || int(type) != RewardTypeChangeResType(m_won->GetPrice().kind)) return;
    const TypeResInfoBig price = m_won->GetPrice();
    ShowPrice(*this, "#Res.Num", price.amount, GetResNumByRewardType(price), {{255, 38, 38}});
}

void PandoraPrayTipFrame::_prayAgain() {
    if (!m_won) return;
    // Prays with the die just won, not with the one before. If the price can't be paid, the
    // exchange window opens instead.
    canPay(*m_won) ? RequestPrayer(m_won->Id) : PandoraChangeFrame::m_pThis->Show(true);
}

// ---- a run

void PandoraPrayTipFrame::SetAuto(bool isAuto, int baseDice, int targetDice) {
    m_isAuto = isAuto;
    m_base = baseDice;
    m_target = targetDice;
    m_stops = false;
    m_spent = 0;
    m_tally.clear();
}

void PandoraPrayTipFrame::_delayAutoNext() {
    const float seconds = m_won->Type == Dice_Prayer ? 1.2f : 1.4f;
    Get(Stop)->runAction(act::sequence({act::delay(seconds), act::call([this] { _doAutoNext(); })}));
}

// Decides whether another prayer may follow. A won prayer die would be used next, while a hollow
// one sends the run back to m_base. With target 6, prayer die 6 or 7 ends the run, but hollow die
// 7 doesn't. The Stop button, a price that can't be paid or having no base die left also end it.
bool PandoraPrayTipFrame::_isOver() const {
    const bool isPrayer = m_won->Type == Dice_Prayer;
    const T_PandoraDice* next = isPrayer ? m_won : StaticDB::GetPandoraDice(m_base);
    return m_stops || (isPrayer && m_won->Id >= m_target) || !next || !canPay(*next) ||
           !Player_Pandora::m_pThis->GetDicNum(m_base);
}

void PandoraPrayTipFrame::_doAutoNext() {
    constexpr float LongestAnswer = 10;
    if (_isOver()) return _showResult();
    // The tally keeps the net gain: winning die 4, spending it and winning die 5 leaves 4 at 0 and
    // 5 at 1. Later prayers with the base die are counted under key 0.
    m_spent = m_won->CanPray() ? m_won->Id : 0;
    --m_tally[m_spent];
    RequestPrayer(m_spent ? m_spent : m_base);
    // If no answer is played within 10 seconds, the run ends with what it has won so far.
    Get(Stop)->runAction(act::sequence({act::delay(LongestAnswer), act::call([this] { _showResult(); })}));
}

void PandoraPrayTipFrame::_showResult() {
    // Cleared first, so a late answer isn't added to the finished run.
    m_isAuto = false;
    if (!IsShow()) return;
    Get(Stop)->stopAllActions();
    const auto rewards = WonDice({m_tally.begin(), m_tally.end()});
    if (!rewards.empty()) GainRewardPopFrame::m_pThis->Show(rewards);
    // If the rewards window is shown, its closing takes this one along through RiseToTop; if there
    // was nothing to show, this one closes here.
    if (!GainRewardPopFrame::m_pThis.Shown()) Close(false);
}
