/*
 * Shows what a card gained with its new level. Show fills one row for each attribute and then
 * starts _playAction, which brings in the card, the levels, the rows and finally the tip. The tip
 * also serves as the state of the window: taps on the background close it only once the tip is
 * visible.
 */
#include "Classes/UI/CardBattle/UnearthlyUpFrame.h"

#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Unearthly.h"
#include "Classes/UI/CardBattle/CardCell.h"
#include "Classes/UI/CardBattle/Moves.h"
#include "uitoolkit/D_ListBox.h"

namespace act = engine::act;
using moves::appear;
using moves::play;

void UnearthlyUpFrame::_initUI() {
    Click("Bkg", [this] {
        if (_isRevealed()) Close(false);
    });
}

void UnearthlyUpFrame::_setText() { TextId("TipLabel", Phrase::TapBeside); }

bool UnearthlyUpFrame::_isRevealed() { return Get("TipLabel")->isVisible(); }

void UnearthlyUpFrame::Show(const T_Unearthly_CardData& before, const UCCardInfo& now) {
    BaseFrame::Show();
    // An effect left from an earlier card would otherwise go on until the new one starts.
    _stopUIEffect("Main.Item");
    const T_UnearthlyCard& card = *before.card;
    const std::vector<CardCell::Attribute> old = CardCell::AttributesOf(card, before.info.level),
                                           risen = CardCell::AttributesOf(card, now.level);
    auto* list = Get<D_ListBox>("List");
    // Both lists are read with the same index, so the shorter one sets the number of rows.
    list->Build(int(std::min(old.size(), risen.size())));
    for (int i = 0; i < list->Count(); ++i) {
        const CardCell::Attribute& one = old[size_t(i)];
        // A value that rises from 120 to 135 shows 120 and +15. Gains below 1 stay hidden.
        const int gain = risen[size_t(i)].value - one.value;
        D_Canvas& row = *list->Data(i);
        row.Image("Icon", one.icon);
        row.Text("Num", FormatText(one.isPercent ? "%d%%" : "%d", {one.value}));
        row.Text("AddNum", FormatText(one.isPercent ? "+%d%%" : "+%d", {gain}));
        // Part A appears in all rows but the last.
        row.Visible({{"A", i + 1 < list->Count()}, {"AddNum", gain >= 1}});
    }
    Image("Main.Item.Bkg", "ui/res/Unearthly/c_b%d.png", card.Quality);
    Image("Main.Item.Icon", card.GetIconSmall());
    Text("Main.Lv_1", "Lv %d", int(before.info.level));
    Text("Main.Lv_2", "Lv %d", int(now.level));
    _playAction();
}

void UnearthlyUpFrame::Close(bool) {
    if (!IsShow()) return;
    _stopUIEffect("Main.Item");
    BaseFrame::Close(false);
}

void UnearthlyUpFrame::_playAction() {
    constexpr int Shines = 360;
    D_Control* card = Get("Main.Item");
    card->setScaleX(0);
    play(card, {act::scaleTo(0.2f, 1.1f, 1), act::scaleTo(0.1f, 1, 1),
                act::call([this] { _playUIEffect(Shines, "Main.Item"); })});
    for (const char* path : {"Main.Lv_1", "Main.Lv_2"}) {
        Get(path)->setScale(0);
        play(Get(path), {act::delay(0.2f), act::scaleTo(0.1f, 1.5f), act::scaleTo(0.1f, 1)});
    }
    auto* list = Get<D_ListBox>("List");
    for (int i = 0; i < list->Count(); ++i) {
        D_Canvas& row = *list->Data(i);
        // A waits 0.2 seconds and fades in within 0.1; the icon waits 0.3 and takes 0.2.
        for (const auto& [path, after] : {std::pair("A", 0.2f), {"Icon", 0.3f}}) {
            row.Get(path)->setOpacity(0);
            play(row.Get(path), {act::delay(after), act::fadeIn(after - 0.1f)});
        }
        appear(row.Get("Num"), 0.6f);
        // A hidden gain is left out, so that the animation has no part in showing it.
        if (row.Get("AddNum")->isVisible()) appear(row.Get("AddNum"), 0.7f);
    }
    appear(Get("TipLabel"), 0.8f);
}
