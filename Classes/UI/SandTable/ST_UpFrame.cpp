/*
 * Offers to lift the player's Sand Table level to the configured BuyLevel in one purchase, paid in
 * diamonds for the experience still missing. Each change of the Sand Table renews the price, and
 * the window closes itself once the level is reached.
 */
#include "Classes/UI/SandTable/ST_UpFrame.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/Logic/Player/Player.h"
#include "Classes/Logic/SandTable/PuzzlePlayer.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/Payment/PayAlertFrame.h"

// One diamond buys ExpPrice experience, and a started portion costs a whole diamond: 250 missing
// at 100 each give (250 + 99) / 100 = 3. A setting below 1 counts as 1, which avoids a division by
// zero.
int ST_UpFrame::_price() {
    const StaticDB_ST::LevelSettings& settings = StaticDB_ST::GetLevelSettings();
    const i64 missing = i64(StaticDB_ST::GetSTLExpByLvl(u8(settings.BuyLevel))) - GetPuzzlePlayer()->GetExp();
    const i64 each = std::max(settings.ExpPrice, 1);
    return int((std::max<i64>(missing, 0) + each - 1) / each);
}

void ST_UpFrame::_initUI() { Click("#Buy", &ST_UpFrame::_buy); }

void ST_UpFrame::_initData() {
    constexpr int Title = 143002, Offer = 143001;
    SetTitleId(Title);
    ScrollText("#L", GetTextInfo(Offer));
    Listen(SandTableChanged, &ST_UpFrame::_refresh);
    _refresh();
}

void ST_UpFrame::_refresh() {
    const int level = GetPuzzlePlayer()->GetLevel(), goal = StaticDB_ST::GetLevelSettings().BuyLevel;
    if (level >= goal) return Close(false);
    Text("#A1.Label", "%d", level);
    Text("#A2.Label", "%d", goal);
    Price("#Buy.A.Num", _price(), my<Player>()->GetDiamond());
}

void ST_UpFrame::_buy() {
    const int price = _price();
    if (my<Player>()->GetDiamond() < price) return AlertFrame::m_pThis->Show(Alert_NoDiamond, true);
    Close(false);
    PayAlertFrame::m_pThis->DoPay(Pay_Diamond, price, PayAlert_RaiseSandTableLevel, {}, nullptr, true);
}
