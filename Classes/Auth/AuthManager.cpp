#include "Classes/Auth/AuthManager.h"

#include "engine/Log.h"

std::map<i64, BindStates> g_UserThirdBindAllState;

void AuthManager::RequestKVOIDByGuest(Callback) { Unbuilt("AuthManager::RequestKVOIDByGuest"); }
void AuthManager::RequestKVOIDByIOS(Callback) { Unbuilt("AuthManager::RequestKVOIDByIOS"); }
void AuthManager::RequestKVOIDByVK(Callback) { Unbuilt("AuthManager::RequestKVOIDByVK"); }
void AuthManager::SetAccessKey(const std::string&, bool) { Unbuilt("AuthManager::SetAccessKey"); }
void AuthManager::_setKVOID(i64) { Unbuilt("AuthManager::_setKVOID"); }
std::string AuthManager::GetPublicKey() const { return Unbuilt("AuthManager::GetPublicKey"); }
std::string AuthManager::GetBindToKvoByKey() const { return Unbuilt("AuthManager::GetBindToKvoByKey"); }
void AuthManager::LoginVK(const std::string&, const std::string&, const std::string&) {
    Unbuilt("AuthManager::LoginVK");
}
void AuthManager::LoginByKVOID(const std::string&, const std::string&) { Unbuilt("AuthManager::LoginByKVOID"); }
void AuthManager::ChangeAccountByGMail(const std::string&, const std::string&) {
    Unbuilt("AuthManager::ChangeAccountByGMail");
}
void AuthManager::ChangeAccountByGuest(bool) { Unbuilt("AuthManager::ChangeAccountByGuest"); }
void AuthManager::ChangeAccountByGameCenter(const std::string&, int) {
    Unbuilt("AuthManager::ChangeAccountByGameCenter");
}
void AuthManager::ChangeGameCenterAccount(bool) { Unbuilt("AuthManager::ChangeGameCenterAccount"); }
void AuthManager::SwitchAccount(const std::string&) { Unbuilt("AuthManager::SwitchAccount"); }
void AuthManager::RespLoginResultByThird(const std::string&, const std::string&, E_ThirdAccountBindType,
                                         const std::string&) {
    Unbuilt("AuthManager::RespLoginResultByThird");
}
void AuthManager::BindGMailAccount(const std::string&, const std::string&) { Unbuilt("AuthManager::BindGMailAccount"); }
void AuthManager::GMailToken_CallBack(const std::string&) { Unbuilt("AuthManager::GMailToken_CallBack"); }
void AuthManager::BindAccount(const std::string&) { Unbuilt("AuthManager::BindAccount"); }
void AuthManager::BindMicroSoftAccount() { Unbuilt("AuthManager::BindMicroSoftAccount"); }
void AuthManager::BindGameCenterAccount(const std::string&, bool, bool) {
    Unbuilt("AuthManager::BindGameCenterAccount");
}
void AuthManager::BindKVOAccount(const std::string&, const std::string&) { Unbuilt("AuthManager::BindKVOAccount"); }
void AuthManager::ToBingKvoID(int) { Unbuilt("AuthManager::ToBingKvoID"); }
void AuthManager::CheckBindToKvoByKey() { Unbuilt("AuthManager::CheckBindToKvoByKey"); }
void AuthManager::HearbeatBindAccount(float) { Unbuilt("AuthManager::HearbeatBindAccount"); }
void AuthManager::CheckBind(bool) { Unbuilt("AuthManager::CheckBind"); }
void AuthManager::loadThirdAccountBindStateByLocalInfo() {
    Unbuilt("AuthManager::loadThirdAccountBindStateByLocalInfo");
}
void AuthManager::saveThirdAccountBindState(E_ThirdAccountBindType, int) {
    Unbuilt("AuthManager::saveThirdAccountBindState");
}
void AuthManager::setThirdAccountBindState(E_ThirdAccountBindType, int) {
    Unbuilt("AuthManager::setThirdAccountBindState");
}
int AuthManager::getThirdAccountBindStateByType(E_ThirdAccountBindType) const {
    return Unbuilt("AuthManager::getThirdAccountBindStateByType");
}
bool AuthManager::getAllThirdAccountBindState() const { return Unbuilt("AuthManager::getAllThirdAccountBindState"); }
void AuthManager::clearThirdAccountLoginState() { Unbuilt("AuthManager::clearThirdAccountLoginState"); }
void AuthManager::clearOtherUseIdThirdAccountLoginState() {
    Unbuilt("AuthManager::clearOtherUseIdThirdAccountLoginState");
}
void AuthManager::CheckRealName(bool) { Unbuilt("AuthManager::CheckRealName"); }
