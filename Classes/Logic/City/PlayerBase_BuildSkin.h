#pragma once
#include "engine/Std.h"

class Building;
struct T_BuildSkinLvlInfo;
struct T_BuildSkinTalenInfo;
struct T_SkillInfo;
struct T_TalentInfo;
union MSG_RESP_BUILD_SKIN_INFO;

enum E_BuildSkinAddType : int { BuildSkin_Hp, BuildSkin_GS };

// City looks: the looks that a player has for single buildings, and the sum of their bonuses.
class PlayerBase_BuildSkin {
  public:
    void Server_RespBuildSkinInfo(MSG_RESP_BUILD_SKIN_INFO* message);
    const T_BuildSkinLvlInfo* GetBuildSkinInfoBySkinID(int skin) const;
    const T_BuildSkinLvlInfo* GetBuildSkinBindInfo(int building) const;
    void GetBuildSkinInfo(int building, std::vector<const T_BuildSkinLvlInfo*>& skins) const;
    int GetPlayerBuildSkinAdd(Building* building, E_BuildSkinAddType type) const;
    int GetBuildSkinSumLvl(int type) const;
    const T_TalentInfo* GetBuildSkinTalentInfo(Building* building) const;
    const T_SkillInfo* GetBuildSkinSkillInfo(Building* building) const;
    // True if the player can exchange items for a new look; type 0: any type.
    bool CanExchangeBuildSkin(int type) const;
    void SetBuildSkin(const T_BuildSkinLvlInfo* skin);  // the player has the look, at this level
    void BindBuildSkin(int building, const T_BuildSkinLvlInfo* skin) { m_boundSkins[building] = skin; }
    void SelectBuildSkinTalent(int type, int side);

  protected:
    void _initBuildSkins();

  private:
    void _resetBuildSkinTalenInfo();

    std::map<i32, const T_BuildSkinLvlInfo*> m_skins, m_boundSkins;
    std::vector<const T_BuildSkinTalenInfo*> m_skinTalents;
    std::map<i32, i32> m_skinLevels;  // the sum of the looks' levels, by type
    const T_BuildSkinTalenInfo* m_skinTalent = nullptr;
    u16 m_skinTalentSide = 0;
};
