#pragma once
#include "Classes/Logic/Single.h"
#include "engine/Log.h"

// The user's mail.
class Player_Email {
  public:
    static inline Single<Player_Email> m_pThis;
    void Server_RespEmailInfo(const char*) { Unbuilt("Player_Email::Server_RespEmailInfo"); }
    void Server_RespReadEmail(const char*) { Unbuilt("Player_Email::Server_RespReadEmail"); }
    void Server_RespGoodsEmail(const char*) { Unbuilt("Player_Email::Server_RespGoodsEmail"); }
    void Server_RespNewEmailNotice(const char*) { Unbuilt("Player_Email::Server_RespNewEmailNotice"); }
    void Server_RespGoodsEmailInfo(const char*) { Unbuilt("Player_Email::Server_RespGoodsEmailInfo"); }
    void Server_RespAutoEmailGoods(const char*) { Unbuilt("Player_Email::Server_RespAutoEmailGoods"); }
    void Server_RespLinkEmail(const char*) { Unbuilt("Player_Email::Server_RespLinkEmail"); }
    void Server_RespDeleteEmail(const char*) { Unbuilt("Player_Email::Server_RespDeleteEmail"); }
};
