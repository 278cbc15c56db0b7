/*
 * Declares the part of a player that stores pet records by value, pointers to Hero objects beside
 * them, and a map from an i32 key to a u16 one. Handlers take server messages by pointer, and
 * lookups hand out pointers or references instead of copies.
 */
#pragma once
#include "Classes/Net/Message.h"
#include "Classes/Net/NetCenter/PetHandler.h"

class Hero;
class PlayerBase;

// A player's pets, and the heroes whom they follow.
class PlayerBase_Pet {
  public:
    // Returns the map itself, so a caller that inserts or erases entries changes this object's own
    // state.
    std::map<u16, Hero*>& GetPetList() { return m_pets; }
    const MSG_RESP_PETINFO_TEMP* GetPetInfoById(u16 pet) const;
    Hero* GetPetDateById(u16 pet) const;
    Hero* GetPetDateByMarkId(u16 mark) const;
    Hero* GetPetDateByHeroId(u16 hero) const;
    Hero* GetPossessionHeroByPetId(u16 pet);
    int GetPetStarSum() const;
    void _bindHeroPet(int hero, int pet);
    void Server_RespPetInfo(MSG_RESP_PETINFO* message);
    void Server_RespUpdatePetInfo(MSG_RESP_UPDATE_PETINFO* message);
    void Server_RespPetUpGrade(MSG_RESP_PET_UPGRADE* message);
    void Server_RespPetSkillUpGrade(MSG_RESP_PET_SKILL_UPGRADE* message);
    void Server_RespPetSkillUpGradeByCard(MSG_RESP_UPGRADE_PETSKILLEXP* message);
    void Server_RespPetPossessionHero(MSG_RESP_PET_POSSESSION_HERO* message);
    void Server_RespRespPetEggPublishSpeedHelp(MSG_RESP_PET_EGG_PUBLISH_SPEEDHELP* message);
    void Server_RespPetEggSelfSpeedHelp(MSG_RESP_PET_EGG_SELFHELPSPEED* message);
    void Server_RespPetEggSpeedHelp(MSG_RESP_PET_EGG_HELPSPEED* message);
    void RespPetEggSpeedHelpInfo(MSG_RESP_PET_EGG_SPEEDHELPINFO* message);

  protected:
    void _initPet();
    void _addHeroPetNode(int hero);
    void _removeHeroPetNode(int hero);

  private:
    PlayerBase& _owner();
    void _updatePetInfo(const MSG_RESP_PETINFO_TEMP& pet);
    Hero* _walkingPet(int hero);

    std::map<u16, MSG_RESP_PETINFO_TEMP> m_petInfos;
    // These are plain pointers, so erasing an entry or clearing the map doesn't destroy the Hero
    // behind it.
    std::map<u16, Hero*> m_pets;
    std::map<i32, u16> m_petOfHero;
};
