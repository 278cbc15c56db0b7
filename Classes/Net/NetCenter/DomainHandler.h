#pragma once
void RequestDomainBuffUpgrade(int buff);
void RequestDomainBuyBuffer(int buff, int operation);  // 0 buys it, 1 cancels it
