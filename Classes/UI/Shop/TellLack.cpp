/*
 * Builds one message, too little of a named thing, from a ready name, a resource number or a
 * reward; a resource number without an entry shows nothing.
 */
#include "Classes/UI/Shop/TellLack.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Player/RewardName.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

void TellLackOf(const std::string& name) {
    MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::TooLittleOf), {name}));
}

void TellLack(u16 resource) {
    if (const PlayerResInfo* info = StaticDB::GetPlayerResInfo(resource)) TellLackOf(GetTextInfo(u32(info->NameID)));
}

void TellLack(const TypeResInfoBig& goods) { TellLackOf(GetRewardName(goods)); }
