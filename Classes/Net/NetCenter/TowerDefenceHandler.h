#pragma once

void RequestGCSELInfo();  // the endless tower
