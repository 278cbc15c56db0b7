#pragma once

void RequestPWInfo();
