/*
 * Shows a ranking whose prizes, extra row contents and countdown come from the opener. Show stores
 * the ranking and the row template, m_board is bound to the layout and opened, and it hands rows
 * to _fillPlace, which calls the opener's callbacks. _initData resets the callbacks and the end
 * time, so they have to be set after Show.
 */
#include "Classes/UI/Arena/CommonRewardRankForm.h"

#include "Classes/DBC/ResInfo.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/ServerTime.h"
#include "Classes/Logic/Tools/Tool_Layout.h"
#include "Classes/Logic/Tools/Tool_Time.h"
#include "Classes/UI/Common/Cells/RewardPlaces.h"
#include "uitoolkit/D_Label.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char *List = "#CanvasRank1.ListBox", *Own = "#CanvasRank1.CanvasSelf", *Time = "#CanvasTime.LabelTime";

void CommonRewardRankForm::Show(int ranking, int look, bool animated) {
    // Stored before the base shows the window, because _useTemplate and _initData read them.
    m_rankType = ranking;
    m_templateId = look;
    FormBase2::Show(animated);
}

void CommonRewardRankForm::_initUI() {
    _useTemplate();
    m_board.Bind(this,
                 {.list = List,
                  .pages = "#PagePickerCanvas",
                  .own = "#CanvasRank1.CanvasSelf.CanvasCell1",
                  .empty = "#CanvasEmpty",
                  .opensFirst = true,
                  .avatar = "CanvasOwn.AvatarCanvas",
                  .name = "CanvasOwn.LabelName"},
                 &CommonRewardRankForm::_fillPlace);
    m_board.OnPage([this](const MSG_RESP_RANKINFO& page) { Visible(Own, page.entryCount > 0); });
}

void CommonRewardRankForm::_useTemplate() {
    auto* rows = dynamic_cast<D_Canvas*>(GetControl(FormatText("Template%d", {m_templateId})));
    // Without a matching template the list keeps the one it has.
    if (!rows) return;
    rows->setVisible(false);
    Get<D_ListBox>(List)->SetTemplate(rows);
}

// The player's own row gets the same template as the others, once the language has arranged it.
void CommonRewardRankForm::_setText() {
    auto* cell = dynamic_cast<D_Canvas*>(Get<D_ListBox>(List)->GetTemplate()->GetControl("CanvasCell1"));
    if (!cell) return;
    auto& own = *Get<D_Canvas>(Own);
    auto* copy = static_cast<D_Canvas*>(cell->Clone());
    // Emptied first, so that running this again doesn't stack a second copy.
    own.RemoveAll();
    own.Append(copy, "CanvasCell1");
    // Centres the copy: widths of 600 and 560 give x = 20.
    copy->setPosition({float(own._width() - copy->_width()) / 2, float(own._height() - copy->_height()) / 2});
    copy->Visible("ImageBg", false);
}

void CommonRewardRankForm::_initData() {
    constexpr int Ranking = 1201;
    Listen(SecondPassed, [this](float) { _updateTime(); });
    SetTitleId(Ranking);
    SetCountDownEndTime(0);
    // Cleared before the board opens, so no row is filled by a previous opener's callbacks.
    m_fill = nullptr;
    m_bring = nullptr;
    m_board.Open(m_rankType);
}

void CommonRewardRankForm::Close(bool animated) {
    FormBase2::Close(animated);
    m_board.Clear();
}

void CommonRewardRankForm::SetCountDownEndTime(int end) {
    m_end = end;
    Visible("#CanvasTime", end > 0);
    _updateTime();
}

void CommonRewardRankForm::_updateTime() {
    // Without a countdown the label is hidden, so the tick of each second has nothing to do.
    if (m_end < 1) return;
    Text(Time, FormatTimeWith2Unit(u32(TimeLeft(m_end)), false));
    CentreRow(Get(Time)->GetCanvas(), 5);
}

void CommonRewardRankForm::_fillPlace(D_Canvas& row, const Ranked& place) {
    // The player's own row counts as held even if user is 0. Other places without a user get no
    // prizes and show CanvasEmpty if the row has one.
    const bool isHeld = place.isOwn || place.user > 0;
    if (row.GetControl("CanvasEmpty")) row.Visible({{"CanvasOwn", isHeld}, {"CanvasEmpty", !isHeld}});
    if (m_fill) m_fill(row, place);
    if (isHeld) ShowPrizes(row, m_bring ? m_bring(place.rank) : std::vector<TypeResInfoBig>{});
}

void CommonRewardRankForm::ShowPrizes(D_Canvas& row, const std::vector<TypeResInfoBig>& prizes) {
    FillRewardPlaces(*row.Get<D_Canvas>("CanvasOwn.CanvasItems"), prizes, true);
}
