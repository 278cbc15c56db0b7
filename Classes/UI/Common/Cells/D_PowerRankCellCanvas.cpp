/*
 * Fills one row of the power ranking and wires its two buttons. Both are hidden on the player's
 * own row; on the others, one requests the player's information and the other hands the user to
 * m_attack.
 */
#include "Classes/UI/Common/Cells/D_PowerRankCellCanvas.h"

#include "Classes/Net/NetCenter/PlayerHandler.h"
#include "Classes/UI/Common/Cells/D_AvatarCanvas.h"
#include "Classes/UI/Common/Cells/RankBadge.h"
#include "uitoolkit/D_CustomCache.h"

static CRegist<D_PowerRankCellCanvas> s_regist("PowerRankCellCanvas.xml", {"ImgBgMine"});

void D_PowerRankCellCanvas::SetData(const T_PowerRankCustomData& data) {
    enum { Free, Protected };
    ShowRankGround(*this, data.isOwn);
    ShowRankBadge(*this, data.rank);
    auto* head = Get<D_AvatarCanvas>("CanvasMain.CanvasHead");
    head->SetAvatar(data.head);
    head->SetTouchUserId(data.user);
    Text("CanvasMain.LabelName", data.name);
    Text("CanvasMain.LabelValue1", "%d", data.power);
    Text("CanvasMain.LabelValue2", "%d", data.stars);
    Visible({{"CanvasMain.BtnMore", !data.isOwn}, {"CanvasMain.BtnAttack", !data.isOwn}});
    Enable("CanvasMain.BtnMore", data.user > 0);
    // The user is captured by value because data may be gone by the time of the click.
    Click("CanvasMain.BtnMore", [user = data.user] { RequestPlayerInformation(user); });
    Enable("CanvasMain.BtnAttack", data.attackState == Free);
    // Any state but Free disables the button, but only Protected sets this grey.
    Grey("CanvasMain.BtnAttack", data.attackState == Protected);
    Click("CanvasMain.BtnAttack", [this, user = data.user] {
        // Read at the click, so SetCallback may come after SetData.
        if (m_attack) m_attack(user);
    });
}
