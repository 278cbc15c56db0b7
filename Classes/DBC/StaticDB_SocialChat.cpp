/*
 * Keeps the ready-made chat texts by purpose, along with the chat settings. Besides looking up a
 * purpose, it can check whether a text id belongs to a given purpose or to any at all.
 */
#include "Classes/DBC/StaticDB_SocialChat.h"

#include "Classes/DBC/Table.h"

static Table<&T_SocialChatInfo::ID> s_purposes;
static StaticDB::ChatSettings s_settings;

static DataFile _loadSocialChatInfo("kq_data/SocialChat.xml", [](XmlRow root) {
    s_settings = Read<StaticDB::ChatSettings>(root);
    s_purposes.read(root);
});

const StaticDB::ChatSettings& StaticDB::GetChatSettings() { return _loadSocialChatInfo(s_settings); }
const T_SocialChatInfo* StaticDB::GetSocialChatInfo(i32 purpose) { return _loadSocialChatInfo(s_purposes)[purpose]; }

i32 StaticDB::RandomGetSocialChatTextId(i32 purpose) {
    const T_SocialChatInfo* texts = GetSocialChatInfo(purpose);
    // The first text of the list, the same at each call; 0 when the purpose is unknown or has no
    // texts.
    return texts && !texts->Text.empty() ? texts->Text.front() : 0;
}

// An unknown purpose arrives as null and contains no text.
static bool has(const T_SocialChatInfo* texts, i32 text) { return texts && std::ranges::count(texts->Text, text); }

bool StaticDB::IsConsortiaSeekTextId(i32 text) { return has(GetSocialChatInfo(SocialChat_SeeksAlliance), text); }
bool StaticDB::IsConsortiaInviteTextId(i32 text) { return has(GetSocialChatInfo(SocialChat_InvitesToAlliance), text); }

bool StaticDB::IsValidSocialChatTextId(i32 text) {
    return std::ranges::any_of(_loadSocialChatInfo(s_purposes),
                               [=](const auto& entry) { return has(&entry.second, text); });
}
