#pragma once

void RequestFundInfo();
