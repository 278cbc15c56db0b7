#pragma once
#include "Classes/Logic/Tools/Single.h"
#include "Classes/Net/NetCenter/HeroSkinHandler.h"

// Looks: those that the player's heroes can wear, and the heads that looks open for the player's own picture.
class Player_HeroSkin {
  public:
    static inline Single<Player_HeroSkin> m_pThis;
    void Clear();  // at each login
    void Update(float seconds);

    const MSG_RESP_HEROSKIN_TEMP* GetHeroSkinData(int skin) const;  // null: the player doesn't have this look
    std::vector<MSG_RESP_HEROSKIN_TEMP> GetHeroSkinDataAll(int mark) const;
    int GetHeroSkinNum() const { return int(m_skins.size()); }
    int GetHeroSkinUpLv(int mark, int skin) const;
    bool CanExchangeHeroSkin() const;

    // ---- heads: a new head has a red dot until the player has looked at it; the device keeps this
    const std::vector<u16>& GetAvatars() const { return m_avatars; }
    u16 AddHeroAvatarIconAndID(const std::string& icon);  // the hero of the new head; 0: the head isn't new
    u16 RemoveHeroAvatarIconAndID(const std::string& icon);
    bool HasRedPlayerAvatar() const { return !m_newAvatars.empty(); }
    bool IsRedPlayerAvatar(u16 hero) const { return m_newAvatars.contains(hero); }
    bool RemoveRedPlayerAvatar(u16 hero);

    void Server_RespHeroSkinInfo(MSG_RESP_HEROSKIN_INFO* message);
    void Server_RespUpdateHeroSkin(MSG_RESP_UPDATE_HEROSKIN* message);
    void Server_RespUpdateHeroIdViaSkin(MSG_RESP_UPDATE_HEROIDVIASKIN* message);
    void Server_RespHeroSkinExchange(MSG_RESP_HEROSKIN_EXCHANGE* message);
    void Server_RespUseHeroSkin(MSG_RESP_USE_HEROSKIN* message);
    void Server_RespHeroSkinUpdateUpgrade(MSG_RESP_NEW_HEROSKINUP* message);
    void Server_RespHeroSkinUpgradeInfo(MSG_RESP_NEW_HEROSKINUP_INFO* message);

  private:
    void _savePlayAvatarLocalData();
    void _loadPlayAvatarLocalData();

    std::map<i32, MSG_RESP_HEROSKIN_TEMP> m_skins;
    std::vector<u16> m_avatars;
    std::set<u16> m_newAvatars;
};
