#include "Classes/Net/NetCenter/GVGReportHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Net/Message.h"

void RequestGVGBattleReportInfo(u32 report) {
    GVGReport::Shown().isAwaited = true;
    send<4354, 20>(me(), put<16, u32>(report));
}

HANDLER(4355, RespGVGBattleReposrtInfo, MSG_RESP_GVG_BATTLE_REPORT_INFO) {
    GetDungePlayer()->Server_RespGVGBattleReposrtInfo(m);
}
