// The mail: reports of battles, notices, and what is sent along.
#pragma once

void RequestEmailInfo(int page);
void RequestDeleteEmailInfo(int tab);  // all of it
void RequestReadEmail(int mail);
void RequestEmailGoods(int mail, int tab);
void RequestGoodsEmailInfo();
void RequestAuto_EmailGoods(int tab);  // of all mails
void RequestLinkEmailInfo();
