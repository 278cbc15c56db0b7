#include "Classes/UI/HeroRecruit/HeroInfiniteSaveFrame.h"

#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/Logic/Hero/Player_HeroInfinite.h"
#include "Classes/Logic/Hero/Player_HeroRecruit.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Net/NetCenter/HeroRecruitHandler.h"
#include "Classes/UI/Common/Caption.h"
#include "Classes/UI/Common/Cells/D_ItemNewCanvas.h"
#include "Classes/UI/HeroRecruit/HeroInfiniteSelectFrame.h"
#include "uitoolkit/D_Canvas.h"

constexpr const char* Take = "FrameCanvas.GetBtn";

void HeroInfiniteSaveFrame::_initUI() {
    Caption(*this, "FrameCanvas.GetBtn.Label", 38016);
    Click(Take, [this] {
        HeroInfiniteSelectFrame* select = HeroInfiniteSelectFrame::m_pThis;
        SetPopFrame(select);
        select->Show(Infinite_SavedDraw, this);
        select->SetCallBack([this] { Enable(Take, false); });
    });
}

void HeroInfiniteSaveFrame::_initData() {
    const TenHeroes saved = my<Player_HeroInfinite>()->GetHeroInfiniteInfo().saved;
    Get<D_Canvas>("FrameCanvas")->ForEach("CanvasCell%d", 1, int(saved.size()), [&](D_Canvas& cell, int n) {
        const T_HeroInfo* hero = StaticDB::GetHeroInfo(saved[size_t(n - 1)]);
        cell.setVisible(hero);
        if (!hero) return;
        cell.Get<D_ItemNewCanvas>("ItemNewCanvas")->SetHero(hero->Id);
        cell.TextId("Name", hero->NameID);
    });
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
