/*
 * Defines the operations through which the client would start, log in, load and change its state.
 * Apart from the empty constructor, each body passes its own name to Unbuilt and touches no
 * member. Operations with a result return what Unbuilt converts to, be it a bool or a pointer. The
 * getters in the header therefore go on reading the members' present values.
 */
#include "Classes/Logic/GameLogic.h"

#include "engine/Log.h"

// The members start from the initialisers in the header: State_None, ConSrv_Idle and three flags
// that are false.
GameLogic::GameLogic() {}
bool GameLogic::DoInit(bool) { return Unbuilt("GameLogic::DoInit"); }
void GameLogic::Velkit_Inited() { Unbuilt("GameLogic::Velkit_Inited"); }
void GameLogic::LangChange(char) { Unbuilt("GameLogic::LangChange"); }
void GameLogic::Exit() { Unbuilt("GameLogic::Exit"); }
// Leaves m_state alone, so GetState() gives the same answer before and after the call.
bool GameLogic::SetGameState(E_Game_State) { return Unbuilt("GameLogic::SetGameState"); }
PlayerBase* GameLogic::GetBattlePlayer() { return Unbuilt("GameLogic::GetBattlePlayer"); }
void GameLogic::ReloadGame() { Unbuilt("GameLogic::ReloadGame"); }
void GameLogic::PushNodeObjectCache(GameObject*) { Unbuilt("GameLogic::PushNodeObjectCache"); }
void GameLogic::RequestKvoIDByGuest() { Unbuilt("GameLogic::RequestKvoIDByGuest"); }
void GameLogic::RequestKvoIDByIOS() { Unbuilt("GameLogic::RequestKvoIDByIOS"); }
void GameLogic::RequestKvoIDByKVOPassport() { Unbuilt("GameLogic::RequestKvoIDByKVOPassport"); }
void GameLogic::RequestKvoIDByVK() { Unbuilt("GameLogic::RequestKvoIDByVK"); }
void GameLogic::DirectLogin(const char*, const char*, bool) { Unbuilt("GameLogic::DirectLogin"); }
// Neither argument is read and m_conSrvStep keeps its value, which GetConSrvStep() returns.
void GameLogic::SetConSrvStep(E_ConSrvStep, bool) { Unbuilt("GameLogic::SetConSrvStep"); }
void GameLogic::ConnectLoginSrv(bool) { Unbuilt("GameLogic::ConnectLoginSrv"); }
void GameLogic::ConnectGameSrv() { Unbuilt("GameLogic::ConnectGameSrv"); }
void GameLogic::RespClientLogin(MSG_CLIENT_LOGINTOLRESP*) { Unbuilt("GameLogic::RespClientLogin"); }
void GameLogic::CheckAgreementsEnd() { Unbuilt("GameLogic::CheckAgreementsEnd"); }
// The handler comes by value and isn't stored, so this copy is gone when the call ends.
void GameLogic::RegisterLoad(E_LoadSetup, LoadStep, int) { Unbuilt("GameLogic::RegisterLoad"); }
bool GameLogic::LoadGame() { return Unbuilt("GameLogic::LoadGame"); }
bool GameLogic::LoadConfigFile() { return Unbuilt("GameLogic::LoadConfigFile"); }
void GameLogic::AddConfigUrl(const char*) { Unbuilt("GameLogic::AddConfigUrl"); }
void GameLogic::CheckShopInfoInfo() { Unbuilt("GameLogic::CheckShopInfoInfo"); }
void GameLogic::SetAgreementSigningStatus(int, int, const std::array<std::string, 8>&) {
    Unbuilt("GameLogic::SetAgreementSigningStatus");
}
void GameLogic::ShowDiffAccountFrame(u8) { Unbuilt("GameLogic::ShowDiffAccountFrame"); }
void GameLogic::SetVecCMPAgree(const std::string&) { Unbuilt("GameLogic::SetVecCMPAgree"); }
void GameLogic::SetVecCMPDisAgree(const std::string&) { Unbuilt("GameLogic::SetVecCMPDisAgree"); }
void GameLogic::CleanVecCMPAgreeAndDisAgree() { Unbuilt("GameLogic::CleanVecCMPAgreeAndDisAgree"); }
