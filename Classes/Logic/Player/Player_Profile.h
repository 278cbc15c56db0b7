#pragma once
#include "Classes/Logic/Player/My.h"
#include "Classes/Net/Record.h"

class Hero;
union MSG_RESP_BUY_HEADFRAME;
union MSG_RESP_HEADFRAME_LIST;
union MSG_RESP_PLAYER_HEAD_LIST;
union MSG_RESP_RENAME;
union MSG_UPDATE_HEADFRAME_INFO;

// A player's head as others see it. 0: the default one.
struct WIRE HeadInfo {
    u16 avatar, frame;
    bool operator==(const HeadInfo&) const = default;
};

// A frame that the user owns.
struct WIRE HeadFrameInfo {
    u32 endTime;  // by the server's clock; 0: it is his for good
    u16 id;
    u8 filler[2];
    bool HasEnded(u32 now) const { return endTime && endTime <= now; }
};

struct WIRE PlayerHeadInfo {
    i64 user;
    u32 report;  // of a battle whose other side has no id of its own
    HeadInfo head;
    i32 power;
    u8 filler[4];
};

// How the user presents himself: his name, his head and its frames. What he hasn't looked at yet has a red dot, which
// is kept on the device.
class Player_Profile {
  public:
    void SetHeadInfo(HeadInfo head);
    HeadInfo GetHeadInfo();
    bool IsAvalidAvatar(u16 avatar);
    void Server_RespRename(MSG_RESP_RENAME* message);

    // ---- frames
    const std::map<u16, HeadFrameInfo>& GetAvatarFrames();
    const HeadFrameInfo* GetAvatarFrameInfo(u16 frame);  // null: not his
    bool IsAvalidAvatarFrame(u16 frame);
    void DoRequestBuyAvatarFrame(u16 frame);
    bool HasRedPlayerAvatarFrame();
    bool IsRedPlayerAvatarFrame(u16 frame);
    bool RemoveRedPlayerAvatarFrame(u16 frame);  // false: it had none
    void Server_RespAvatarFrameInfo(MSG_RESP_HEADFRAME_LIST* message);
    void Server_RespUpdateAvatarFrameInfo(MSG_UPDATE_HEADFRAME_INFO* message);
    void Server_RespBuyAvatarFrame(MSG_RESP_BUY_HEADFRAME* message);

    // ---- what is known of others; null: nothing
    const PlayerHeadInfo* GetPlayerHeadInfo(i64 user);
    const PlayerHeadInfo* GetPlayerHeadInfoByReportId(u32 report);
    void Server_RespPlayerHeads(MSG_RESP_PLAYER_HEAD_LIST* message);

    // ---- what he shows of his heroes
    std::vector<Hero*> GetShowHeroes();  // on his card, in order
    int GetHeroMarkNum();                // of how many kinds he has any

    void SetRegisterTime(u32 time);
    u32 GetRegisterTime();
    void SetCopyedString(std::string text);  // for the boxes that offer to paste it
    const std::string& GetCopyedString();
    u32 GetHeroPower(int hero);  // 0: the user doesn't have him

  protected:
    void _resetProfile();  // at each login
    void _savePlayAvatarFrameLocalData();
    void _loadPlayAvatarFrameLocalData();
};
