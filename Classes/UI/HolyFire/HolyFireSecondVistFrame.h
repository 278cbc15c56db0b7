#pragma once
#include "Classes/Net/NetCenter/HolyFireHandler.h"
#include "Classes/UI/Common/BaseFrame.h"
#include "Classes/UI/Common/ButtonRow.h"

class Building;
class Hero;

enum E_FireEidtFrameType : int { FireEdit_Own, FireEdit_Members, FireEdit_Other, FireEdit_Copy };

// The city that defends the player's fires, with heroes at their posts. He can also look at other members' cities, and
// copy one.
class HolyFireSecondVistFrame : public BaseFrame {
  public:
    static inline Single<HolyFireSecondVistFrame> m_pThis;
    HolyFireSecondVistFrame() : BaseFrame("HolyFireSecondVist.xml") {}
    void Leave();  // saves what was moved, and closes the screen
    void RefreshFrame(E_FireEidtFrameType panel);
    void SetSelBuilding(Building* building);  // null: selects none
    void CopyUpdate();                        // after the player confirmed that he copies a member's city

    int GetUserSkinID(i64 user);                   // the look of the ground in a member's city; 0: the usual one
    void ResetData(i64 owner);                     // loads the heroes of a layout, before its posts are built
    void RefreshBindHeroBase();                    // puts the heroes back at their posts after those were rearranged
    void RefreshBuildHeroPos(Building* building);  // moves the hero of a moved post along

    // ---- posts
    std::vector<Hero*> GetHeroes();  // heroes who could serve, lent ones included
    // 0: the hero can serve; from 1 on the reasons why not.
    int IsCanFightHero(const Hero* hero, int mark, int posted);
    int IsCanFightAllyHero(int posted);
    i64 GetBattleHerosAtk();  // the attack that all posted heroes add to each building, and below their hit points
    i64 GetBattleHerosHp();
    void RequBindHeroInBuild(const Building* building, int hero);

    void Server_RespBattleBuildInfo(const MSG_RESP_BATTLE_BUILDINFO* message);
    void Server_RespFlameHeroInfo(const MSG_RESP_FLAME_HERO_INFO* message);
    void RespSetHeroInBuild(const MSG_RESP_FLAME_SETHEROBASE* message);

  private:
    void _initUI() override;
    void _initData() override;
    void _takeMembers(const MSG_RESP_FLAME_GUILD_MEMBER_INFO* part);
    void _refershAllianList();
    void _setNameAndFireNum();
    void _ask(i64 owner, E_FlameLayout kind);
    void _showOwn();
    std::vector<Building*> _posts();

    // owners of the shown layout, of the one to copy, and of the one that the server was asked for
    i64 m_owner = 0, m_source = 0, m_awaited = 0;
    Building* m_selected = nullptr;
    ButtonRow m_row;
    std::vector<MsgFlameGuildMemberInfo> m_members;
    std::map<i64, std::vector<MSG_BATTLE_HERO_INFO>> m_postHeroes;  // heroes at the posts of other members
};
