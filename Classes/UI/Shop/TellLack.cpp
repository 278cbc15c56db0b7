#include "Classes/UI/Shop/TellLack.h"

#include "Classes/DBC/GetTextInfo.h"
#include "Classes/DBC/Phrase.h"
#include "Classes/DBC/StaticDB_Resource.h"
#include "Classes/Logic/Tools/FormatText.h"
#include "Classes/UI/Common/MsgInfoFrame.h"

void TellLack(u16 resource) {
    const PlayerResInfo* info = StaticDB::GetPlayerResInfo(resource);
    if (info)
        MsgInfoFrame::m_pThis->ShowMsg(FormatText(GetTextInfo(Phrase::TooLittleOf), {GetTextInfo(u32(info->NameID))}));
}
