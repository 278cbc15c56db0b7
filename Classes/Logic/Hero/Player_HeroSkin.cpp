/*
 * Keeps the looks that the player has and, derived from them, the heads for the player's picture.
 * The info answer fills both and restores the saved red dots; later update answers add or remove
 * looks, and only these make a head new. Since the info answer adds to what is there, Clear() has
 * to come before the data of another login. Skin levels are stored with the main player and only
 * read or passed on here.
 */
#include "Classes/Logic/Hero/Player_HeroSkin.h"

#include "Classes/DBC/Find.h"
#include "Classes/DBC/StaticDB_Avatar.h"
#include "Classes/DBC/StaticDB_Hero.h"
#include "Classes/DBC/StaticDB_HeroSkin.h"
#include "Classes/Logic/Bag/CItemMgr.h"
#include "Classes/Logic/Hero/Hero.h"
#include "Classes/Logic/Hero/HeroEffect.h"
#include "Classes/Logic/Hero/HeroEvents.h"
#include "Classes/Logic/Player/PlayerBase.h"
#include "Classes/Logic/Player/PlayerEvents.h"
#include "Classes/Logic/Player/Player_Profile.h"
#include "Classes/Logic/Tools/Tool_Edition.h"
#include "Classes/Logic/Tools/Tool_File.h"
#include "Classes/Logic/Tools/Tool_Text.h"
#include "Classes/Logic/scene/ActionPlayer.h"
#include "Classes/Net/NetCenter/PlayerHandler.h"

// The name under which the device keeps the new heads; under another name the saved red dots
// wouldn't be found.
static const std::string kNewAvatars = "RedTipPlayerAvatar";

// Empties only the memory. The saved red dots stay on the device and are loaded again with the
// next info answer.
void Player_HeroSkin::Clear() {
    m_skins.clear();
    m_avatars.clear();
    m_newAvatars.clear();
}

void Player_HeroSkin::Update(float seconds) {
    constexpr float Tolerance = 0.05f;  // for a tick that comes a little early
    for (auto& [id, skin] : m_skins)
        if (skin.limited && skin.seconds) skin.seconds -= int(seconds + Tolerance);
    NC::Notify(HeroTimesChanged, seconds);
}

// ---- what the player has

const MSG_RESP_HEROSKIN_TEMP* Player_HeroSkin::GetHeroSkinData(int skin) const { return Find(m_skins, skin); }

std::vector<MSG_RESP_HEROSKIN_TEMP> Player_HeroSkin::GetHeroSkinDataAll(int mark) const {
    std::vector<MSG_RESP_HEROSKIN_TEMP> all;
    for (const auto& [id, skin] : m_skins) {
        const T_HeroSkinInfo* info = StaticDB::GetHeroSkinInfo(id);
        // A look without an entry in the static table is left out, since its Mark isn't known.
        if (info && info->Mark == mark) all.push_back(skin);
    }
    return all;
}

// 0 stands both for a hero without any skin levels and for a skin that isn't among them.
int Player_HeroSkin::GetHeroSkinUpLv(int mark, int skin) const {
    const auto* levels = GetMainPlayer()->GetHeroSkinLvlInfo(mark);
    if (!levels) return 0;
    const auto found = std::ranges::find_if(*levels, [&](const HeroSkinLvlInfo& entry) { return entry.skin == skin; });
    return found == levels->end() ? 0 : found->level;
}

bool Player_HeroSkin::CanExchangeHeroSkin() const {
    return std::ranges::any_of(StaticDB::GetHeroSkins(), [&](const auto& entry) {
        const T_HeroSkinInfo& skin = entry.second;
        // One look is enough: the player lacks it and has the items for it.
        return !m_skins.contains(skin.SkinId) && CItemMgr::m_pThis->GetItemNumByID(u16(skin.Item)) >= skin.ItemNum;
    });
}

// ---- heads

u16 Player_HeroSkin::AddHeroAvatarIconAndID(const std::string& icon) {
    const u16 hero = StaticDB::GetHeroIDByIcon(icon);
    // 0 covers two cases, an icon without a hero and a head that is already there. So 0 never gets
    // into m_avatars, and no head is in it twice.
    if (!hero || std::ranges::count(m_avatars, hero)) return 0;
    m_avatars.push_back(hero);
    return hero;
}

u16 Player_HeroSkin::RemoveHeroAvatarIconAndID(const std::string& icon) {
    const u16 hero = StaticDB::GetHeroIDByIcon(icon);
    // Gives the hero only if a head was really removed.
    return hero && std::erase(m_avatars, hero) ? hero : 0;
}

bool Player_HeroSkin::RemoveRedPlayerAvatar(u16 hero) {
    // Without a red dot there is nothing to save and no one to notify.
    if (!m_newAvatars.erase(hero)) return false;
    _savePlayAvatarLocalData();
    return true;
}

void Player_HeroSkin::_savePlayAvatarLocalData() {
    std::string text;
    // Writes the ids in rising order, each with a comma after it: 12 and 40 become "12,40,".
    for (u16 hero : m_newAvatars) text += std::to_string(hero) + ",";
    SaveLocalData(kNewAvatars, text);
    NC::Notify(ProfileNewsChanged);
}

void Player_HeroSkin::_loadPlayAvatarLocalData() {
    // The saved set replaces the one in memory, so a dot that wasn't saved is lost here.
    m_newAvatars.clear();
    for (int hero : SplitStdStringInt(LoadLocalData(kNewAvatars), ",")) m_newAvatars.insert(u16(hero));
}

// ---- answers

void Player_HeroSkin::Server_RespHeroSkinInfo(MSG_RESP_HEROSKIN_INFO* message) {
    _loadPlayAvatarLocalData();
    for (const MSG_RESP_HEROSKIN_TEMP& skin : message->skins()) {
        m_skins[skin.skin] = skin;
        // The result is ignored on purpose: heads that come with this list are not new and get no
        // red dot.
        if (const T_HeroSkinInfo* info = StaticDB::GetHeroSkinInfo(skin.skin)) AddHeroAvatarIconAndID(info->BigIcon);
    }
    // Drops dots of heads that the player no longer has. It has to follow the loop, which fills
    // m_avatars; before it, the dots of heads not yet added would be lost.
    std::erase_if(m_newAvatars, [&](u16 hero) { return !std::ranges::count(m_avatars, hero); });
}

void Player_HeroSkin::Server_RespUpdateHeroSkin(MSG_RESP_UPDATE_HEROSKIN* message) {
    constexpr int Removed = 2;
    // Kept to find out at the end whether the dots have changed and need saving.
    const std::set<u16> before = m_newAvatars;
    bool isHeadLost = false;
    for (const MSG_RESP_HEROSKIN_TEMP& skin : message->skins()) {
        const T_HeroSkinInfo* info = StaticDB::GetHeroSkinInfo(skin.skin);
        if (message->operation != Removed) {
            m_skins[skin.skin] = skin;
            // Each operation except removal comes here, also a renewed look. Its head is already
            // known, so the result is 0 and no red dot appears again.
            if (const u16 hero = info ? AddHeroAvatarIconAndID(info->BigIcon) : 0) m_newAvatars.insert(hero);
            continue;
        }
        m_skins.erase(skin.skin);
        const u16 hero = info ? RemoveHeroAvatarIconAndID(info->BigIcon) : 0;
        m_newAvatars.erase(hero);
        // The first test keeps a look without a head, whose hero is 0, from matching a picture
        // whose avatar is 0.
        isHeadLost |= hero && hero == my<Player_Profile>()->GetHeadInfo().avatar;
    }
    // Asked once, after all looks are removed, if the head in use was among them.
    if (isHeadLost) RequestChangeAvatar(StaticDB::GetDefaultAvatarHeroID());
    NC::Notify(HeroManualChanged);
    NC::Notify(HeroChanged, true);
    if (!isHeadLost) NC::Notify(AvatarFramesChanged, char(1));
    if (m_newAvatars != before) _savePlayAvatarLocalData();
}

void Player_HeroSkin::Server_RespUpdateHeroIdViaSkin(MSG_RESP_UPDATE_HEROIDVIASKIN* message) {
    for (const HeroLook& look : message->heroes()) {
        Hero* hero = GetMainPlayer()->GetHeroById(look.hero);
        // A hero who already has this look is skipped, so his figure in the scene isn't set again.
        if (!hero || !hero->info || hero->info->Id == look.look) continue;
        hero->SetBaseID(look.look);
        // The figure in the scene is told separately, by the hero's node.
        ActionPlayer::GetInstance()->UpdateHeroId(hero->node, look.look);
    }
}

void Player_HeroSkin::Server_RespHeroSkinExchange(MSG_RESP_HEROSKIN_EXCHANGE* message) {
    constexpr int Refused = 119008;
    if (message->refused == 1) return ShowMsg(Refused);
    // The look isn't added to m_skins here; this only makes the screens read their data again.
    NC::Notify(HeroChanged, true);
}

void Player_HeroSkin::Server_RespUseHeroSkin(MSG_RESP_USE_HEROSKIN* message) {
    constexpr int Dressed = 119007;
    // Both results must be 0; any failure passes without a message.
    if (!message->result && !message->result2) ShowMsg(Dressed);
}

void Player_HeroSkin::Server_RespHeroSkinUpdateUpgrade(MSG_RESP_NEW_HEROSKINUP* message) {
    if (message->result) return;
    // The level is stored before the recount for the heroes of this Mark, which would otherwise
    // work with the old one.
    GetMainPlayer()->_setHeroSkinLvl(message->skin, message->level);
    if (const T_HeroSkinInfo* skin = StaticDB::GetHeroSkinInfo(message->skin))
        GetMainPlayer()->_reflashHeroSkinLvlByHero(skin->Mark);
    NC::Notify(HeroChanged, true);
    TellHeroEffect(Effect_Skin);
}

void Player_HeroSkin::Server_RespHeroSkinUpgradeInfo(MSG_RESP_NEW_HEROSKINUP_INFO* message) {
    for (const HeroSkinLvlInfo& skin : message->skins()) GetMainPlayer()->_setHeroSkinLvl(skin.skin, skin.level);
    // The levels may come in several messages, so the recount waits for the last one. It is given
    // -1 in place of a single Mark.
    if (message->isLast) GetMainPlayer()->_reflashHeroSkinLvlByHero(-1);
}
