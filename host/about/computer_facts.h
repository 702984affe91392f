// Facts about the computer in the words that the About dialog and the support file share.
#pragma once

#include <QString>

namespace orv {

class TzelCPUInfo;
class TzelOSInfo;
class TzelScreenInfo;

QString BitsText(int bits);
QString MegabytesText(int64_t bytes);
QString PercentText(int percent);
QString MegahertzText(unsigned megahertz);

QString SystemTypeText(const TzelOSInfo& system);
QString SystemVersionText(const TzelOSInfo& system);
QString ProcessorIdentifier(const TzelCPUInfo& processor);
QString ResolutionText(const TzelScreenInfo& screen);
QString RefreshRateText(const TzelScreenInfo& screen);

}  // namespace orv
