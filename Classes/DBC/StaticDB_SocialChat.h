// The ready-made phrases of chats, by purpose.
#pragma once
#include "xml/XmlRow.h"

enum E_SocialChat : i32 { SocialChat_Greets = 1, SocialChat_SeeksAlliance = 2, SocialChat_InvitesToAlliance = 3 };

struct T_SocialChatInfo {
    i32 ID = xml("ID");
    std::vector<i32> Text = xml("Text").all();
};

namespace StaticDB {

struct ChatSettings {  // the battle power for writing in two of the channels
    i32 BattlePower = xml("BattlePower"), BattlePower1 = xml("BattlePower1");
};
const ChatSettings& GetChatSettings();
const T_SocialChatInfo* GetSocialChatInfo(i32 purpose);
i32 RandomGetSocialChatTextId(i32 purpose);  // always the first phrase
bool IsConsortiaSeekTextId(i32 text);
bool IsConsortiaInviteTextId(i32 text);
bool IsValidSocialChatTextId(i32 text);

}  // namespace StaticDB
