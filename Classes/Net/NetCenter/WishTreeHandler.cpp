#include "Classes/Net/NetCenter/WishTreeHandler.h"

#include "Classes/Net/Message.h"

void RequestWishTreeGet(int activity) { send<6156, 27>(put<26, u8>(activity)); }
void RequestWishTreeRefresh(int activity) { send<6158, 21>(put<20, u8>(activity)); }
