#include "Classes/UI/Common/FlyToMail.h"

#include "Classes/DBC/ResInfo.h"
#include "Classes/DBC/StaticDB_EquipBase.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroHoly.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Player/Player_Res.h"
#include "Classes/Logic/Tools/Tool_Hero.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Common/GameFrame.h"
#include "uitoolkit/D_Control.h"
#include "uitoolkit/D_UI.h"

std::string PictureOf(const TypeResInfoBig& reward) {
    if (reward.kind == GoodsKind::Item) {
        const T_ItemInfo* item = StaticDB::GetItemDBInfo(reward.id);
        return item ? item->icon.data() : "";
    }
    if (reward.kind == GoodsKind::RelicChip || reward.kind == GoodsKind::Relic) {
        const T_HeroHolyInfo* relic = StaticDB::GetHeroHolyInfo(reward.id);
        return relic ? FormatText("icon/holy/%d.png", {relic->MarkId}) : "";
    }
    if (reward.kind == GoodsKind::Equipment) {
        const T_EquipBaseInfo* piece = StaticDB::GetEquipBaseInfo(reward.id);
        return piece ? FormatText("icon/equip/%s.png", {piece->EquipIcon.data()}) : "";
    }
    if (reward.kind < GoodsKind::HeroSoul || reward.kind > GoodsKind::Pet)
        return GetResIco(RewardTypeChangeResType(reward.kind));
    const T_HeroInfo* hero = StaticDB::GetHeroInfo(reward.id);
    return hero ? GetHeroHeadIcon(*hero) : "";
}

void FlyPicture(const std::string& picture, D_Control* screen, D_Control* from, D_Control* to, int flight,
                engine::Handler<void(int)> arrived) {
    constexpr float Size = 0.4f;
    auto* effects = UIEffectPlayer::GetInstance();
    const int handle = effects->PlayEffect(flight, screen, from, arrived, 0, to);
    if (handle >= 0) effects->AddTexture(handle, picture, Size * D_UI::m_pThis->GetFixedScale());
}

void FlyToMail(D_Control* screen, D_Control* place, const TypeResInfoBig& bought) {
    constexpr int Arrival = 160;
    const std::string picture = PictureOf(bought);
    D_Control* mail = GameFrame::m_pThis->GetEmailCanvas();
    if (picture.empty() || !mail) return;
    FlyPicture(picture, screen, place, mail);
    UIEffectPlayer::GetInstance()->PlayEffect(Arrival, screen, nullptr, {}, 0, mail);
}
