/*
 * Shows the ten heroes of the saved draw and lets the player start taking them. _initData fills
 * the cells from the saved list. The button hands over to the selection window, which sends the
 * request and then runs the callback that disables the button here. The server's answer closes
 * this window and asks for fresh data.
 */
#include "Classes/UI/HeroRecruit/HeroInfiniteSaveFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/Common/WriteTexts.h"
#include "Classes/UI/HeroRecruit/HeroInfiniteSelectFrame.h"
#include "uitoolkit/D_Canvas.h"
#include "uitoolkit/D_ListBox.h"

constexpr const char* Take = "FrameCanvas.GetBtn";

void HeroInfiniteSaveFrame::_initUI() {
    WriteTexts(*this, {{"FrameCanvas.GetBtn.Label", 38016}});
    Click(Take, [this] {
        HeroInfiniteSelectFrame* select = HeroInfiniteSelectFrame::m_pThis;
        SetPopFrame(select);
        select->Show(Infinite_SavedDraw, this);
        select->SetCallBack([this] { Enable(Take, false); });
    });
}

static void fill(D_Canvas& cell, u16 id) {
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(id);
    // An id without hero info hides its cell, so an empty place in the draw leaves a gap.
    cell.setVisible(hero);
    if (!hero) return;
    cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetHero(hero->Id);
    cell.TextId("Name", hero->NameID);
}

void HeroInfiniteSaveFrame::_initData() {
    constexpr int Rows = 2, InRow = 5;
    const TenHeroes saved = my<Player_HeroInfinite>()->GetHeroInfiniteInfo().saved;
    if (auto* list = dynamic_cast<D_ListBox*>(GetControl("FrameCanvas.ListBox"))) {
        if (list->Count() != Rows) list->Build(Rows);
        // Cells are numbered from 1 in each row: row 1, cell 3 reads saved[1 * 5 + 3 - 1], the
        // eighth hero.
        for (int row = 0; row < list->Count(); ++row)
            list->Data(row)->ForEach("CanvasCell%d", 1, InRow,
                                     [&](D_Canvas& cell, int n) { fill(cell, saved[size_t(row * InRow + n - 1)]); });
    } else {
        Get<D_Canvas>("FrameCanvas")->ForEach("CanvasCell%d", 1, int(saved.size()), [&](D_Canvas& cell, int n) {
            fill(cell, saved[size_t(n - 1)]);
        });
    }
    // The button follows the mark that _confirm sets on sending. Testing it each second brings the
    // button back once the mark is gone.
    const auto enable = [this] { Enable(Take, !my<Player_HeroRecruit>()->IsRecruiting()); };
    enable();
    Listen(SecondPassed, enable);  // the answer may be lost
}

void HeroInfiniteSaveFrame::Reflash() {
    if (IsShow()) _fillAnew();
}

void HeroInfiniteSaveFrame::Server_RespHeroInfiniteGetReward() {
    if (!IsShow()) return;
    Close(false);
    RequestHeroInfiniteInfo();
    RequestHeroACInfo();
    RequestHeroExtraAtion();
}
