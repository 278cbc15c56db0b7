#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/Record.h"

class Hero;
union MSG_RESP_BUY_HEADFRAME;
union MSG_RESP_HEADFRAME_LIST;
union MSG_RESP_PLAYER_HEAD_LIST;
union MSG_RESP_RENAME;
union MSG_UPDATE_HEADFRAME_INFO;

// A player's head as others see it. 0: the default head.
struct WIRE HeadInfo {
    u16 avatar, frame;
    bool operator==(const HeadInfo&) const = default;
};

// An avatar frame that the player owns.
struct WIRE HeadFrameInfo {
    u32 endTime;  // server time; 0: the frame stays for good
    u16 id;
    u8 filler[2];
    bool HasEnded(u32 now) const { return endTime && endTime <= now; }
};

struct WIRE PlayerHeadInfo {
    i64 user;
    u32 report;  // the report of a battle whose other side has no id of its own
    HeadInfo head;
    i32 power;
    u8 filler[4];
};

// How the player appears to others: name, head and frames. New heads and frames have a red dot until the player has
// looked at them; the device keeps this.
class Player_Profile {
  public:
    void SetHeadInfo(HeadInfo head);
    HeadInfo GetHeadInfo();
    bool IsAvalidAvatar(u16 avatar);
    void Server_RespRename(MSG_RESP_RENAME* message);

    // ---- frames
    const HeadFrameInfo* GetAvatarFrameInfo(u16 frame);  // null: the player doesn't have the frame
    bool IsAvalidAvatarFrame(u16 frame);
    void DoRequestBuyAvatarFrame(u16 frame);
    bool HasRedPlayerAvatarFrame();
    bool IsRedPlayerAvatarFrame(u16 frame);
    bool RemoveRedPlayerAvatarFrame(u16 frame);  // false: the frame had no red dot
    void Server_RespAvatarFrameInfo(MSG_RESP_HEADFRAME_LIST* message);
    void Server_RespUpdateAvatarFrameInfo(MSG_UPDATE_HEADFRAME_INFO* message);
    void Server_RespBuyAvatarFrame(MSG_RESP_BUY_HEADFRAME* message);

    // ---- profiles of other players; null: not known
    const PlayerHeadInfo* GetPlayerHeadInfo(i64 user);
    const PlayerHeadInfo* GetPlayerHeadInfoByReportId(u32 report);
    void Server_RespPlayerHeads(MSG_RESP_PLAYER_HEAD_LIST* message);

    // ---- the heroes that the player shows
    std::vector<Hero*> GetShowHeroes();  // on the player's card, in order
    int GetHeroMarkNum();                // number of different heroes; other forms don't count

    void SetRegisterTime(u32 time);
    u32 GetRegisterTime();
    void SetCopyedString(std::string text);  // for the boxes that offer to paste it
    const std::string& GetCopyedString();
    u32 GetHeroPower(int hero);  // 0: the player doesn't have the hero

  protected:
    void _resetProfile();  // at each login
    void _savePlayAvatarFrameLocalData();
    void _loadPlayAvatarFrameLocalData();
};
