#include "Classes/UI/BattlePass/BPTaskFrame.h"

#include "Classes/UI/Bag/ItemEntranceFrame.h"
#include "Classes/UI/Common/OpenScreen.h"
#include "Classes/UI/Common/UnbuiltScreen.h"
#include "Classes/UI/HeroRecruit/HeroRecruitNewFrame.h"

void BPTaskFrame::DoGo(int place) {
    enum { Campaign = 1, Raids = 2, Heroes = 14, Recruitment = 16, HeroAltar = 37, Bag = 39 };
    constexpr int AllHeroes = 3;
    switch (place) {
        case Campaign:
            return OpenScreen("DungenMainNewFrame");
        case Raids:
            return OpenScreen("PlunderNewFrame");
        case Heroes:
        case HeroAltar:
            return NC::Notify(4250, true);
        case Recruitment:
            return HeroRecruitNewFrame::m_pThis->Show(AllHeroes, false);
        case Bag:
            return ItemEntranceFrame::m_pThis->Show(ItemEntrance_Bag, false);
        default:
            UnbuiltScreen("BPTaskFrame::DoGo");
    }
}
