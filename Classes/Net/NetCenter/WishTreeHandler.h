#pragma once

void RequestWishTreeGet(int activity);
void RequestWishTreeRefresh(int activity);
