/*
 * Registers the texts, looks and answers of the alerts about accounts and about the name of a new
 * role.
 */
#include "Classes/Auth/AuthManager.h"
#include "Classes/UI/Common/AlertFrame.h"
#include "Classes/UI/System/CreateRoleFrame.h"

static void showName(const T_AlertArguments& a) { AlertFrame::m_pThis->SetName(a.text); }

// The screen is reopened first and then gets the rejected name back, so that the player can change
// it instead of typing it anew.
static void renameAgain(const T_AlertArguments& a) {
    CreateRoleFrame::m_pThis->ShowAgain();
    CreateRoleFrame::m_pThis->SetName(a.text);
}

// Entries without ok add no action of their own.
static const AlertTypes s_alerts({
    {Alert_ChangeToGuest, {.text = 34099, .ok = [] { AuthManager::m_pThis->ChangeAccountByGuest(false); }}},
    {Alert_Binding, {.text = 34111, .look = Alert_NoButtons}},
    {Alert_Bound, {.text = 34101}},
    {Alert_BindFailed, {.text = 34102}},
    {Alert_ChangingAccount, {.text = 34114, .look = Alert_NoButtons}},
    {Alert_ChangeFailed, {.text = 34109}},
    {Alert_Authorise, {.text = 34116}},
    {Alert_GameCenterBindFailed, {.text = 34124, .ok = [] { AuthManager::m_pThis->ChangeGameCenterAccount(false); }}},
    {Alert_RoleName,
     {.title = 34772,
      .shown = showName,
      .ok = [](auto& a) { CreateRoleFrame::m_pThis->ReqChangeName(a.text); },
      .x = renameAgain}},
});
