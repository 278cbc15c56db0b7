// What battles bring for festivals: the battle's result shows it, and it flies into the bag.
#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/StaticDB_Item.h"
#include "Classes/Logic/Event/Festival/PlayerFestival.h"
#include "Classes/Logic/scene/UIEffectPlayer.h"
#include "Classes/UI/Arena/ArenaFrame.h"
#include "Classes/UI/Common/GameFrame.h"
#include "Classes/UI/Common/MsgInfoFrame.h"
#include "engine/Action.h"
#include "uitoolkit/D_UI.h"

using namespace engine;

void PlayerFestival::Server_RespFestivalBattleItem(const MSG_RESP_FESTIVAL_BATTLE_ITEM* message) {
    constexpr int Found = 2206;
    // A battle without a find, or an item unknown to the table, leaves an earlier find untouched.
    const T_ItemInfo* item = message->isFound ? StaticDB::GetItemDBInfo(message->item) : nullptr;
    if (!item) return;
    m_found = message->item;
    m_news = FormatText(GetTextInfo(Found), {GetTextInfo(item->NameId), int{message->count}});
    // An open arena frame is told instead, and the news stays in m_news until _fly shows it.
    if (auto* arena = ArenaFrame::m_pThis.Shown()) return arena->RespFestivalBattleItem();
    MsgInfoFrame::m_pThis->ShowMsg(m_news);
}

void PlayerFestival::PlayFestivalItemEffect(D_Control* place) {
    constexpr float Swelling = 0.1f, Swollen = 1.06f;
    // Removes an icon still on show, before m_icon is overwritten.
    StopFestivalRewardEffect();
    // The parent is needed later, when _fly plays its first effect there.
    const T_ItemInfo* item = place && place->getParent() && IsOpen() ? StaticDB::GetItemDBInfo(m_found) : nullptr;
    if (!item) return;
    // Each find plays once; a second call finds no item.
    m_found = 0;
    m_icon = Sprite::create(item->icon.data());
    m_icon->setPosition({place->getContentSize().width / 2, place->getContentSize().height / 2});
    place->addChild(m_icon.get());
    // Grows by 6 percent and shrinks back in 0.1 seconds each, then rests for 1 second before
    // _fly.
    IntervalAction* swell = act::scaleBy(Swelling, Swollen);
    m_icon->runAction(
        act::sequence({swell, swell->reverse(), act::delay(1),
                       act::call([=, this, icon = std::string(item->icon.data())] { _fly(place, icon); })}));
}

void PlayerFestival::_fly(D_Control* place, std::string picture) {
    constexpr int Flight = 161, Farewell = 208;
    constexpr float Size = 0.18f;
    // Removes the icon whose action has called this method, so picture must be a copy and not a
    // reference into that action.
    StopFestivalRewardEffect();
    MsgInfoFrame::m_pThis->ShowMsg(m_news);
    D_Control* bag = GameFrame::m_pThis->GetBagHouseCanvas();
    if (!bag) return;
    auto* effects = UIEffectPlayer::GetInstance();
    m_effects = {effects->PlayEffect(Flight, place->getParent(), place, {}, 0, bag),
                 effects->PlayEffect(Farewell, place, nullptr, {}, 0, bag)};
    // A negative number means that the flight didn't start, and there is nothing to put the
    // picture on.
    if (m_effects[0] >= 0) effects->AddTexture(m_effects[0], picture, Size * D_UI::m_pThis->GetFixedScale());
}

void PlayerFestival::StopFestivalRewardEffect() {
    if (m_icon) m_icon->removeFromParent();
    m_icon = nullptr;
    // The list is emptied before the effects stop, so none is stopped twice.
    for (const int effect : std::exchange(m_effects, {})) UIEffectPlayer::GetInstance()->StopEffect(effect);
}
