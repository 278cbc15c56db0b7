/*
 * Asks for a battle report and passes each answer to the DungePlayer; isAwaited is set before
 * sending, so it already holds when an answer comes.
 */
#include "Classes/Net/NetCenter/GVGReportHandler.h"

#include "Classes/Logic/Battle/DungePlayer.h"
#include "Classes/Logic/Battle/GVGReport.h"
#include "Classes/Net/Message.h"

void RequestGVGBattleReportInfo(u32 report) {
    GVGReport::Shown().isAwaited = true;
    send(MSG_REQUEST_GVGBATTLEREPORTINFO{.report = report});
}

HANDLER(4355, RespGVGBattleReposrtInfo, MSG_RESP_GVG_BATTLE_REPORT_INFO) {
    GetDungePlayer()->Server_RespGVGBattleReposrtInfo(m);
}
