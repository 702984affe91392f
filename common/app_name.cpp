#include "common/app_name.h"

using namespace Qt::StringLiterals;

namespace orv::TzelUtils {

QString GetAppCommercialName(const QString& OEMName, bool returnOEM) {
  const bool isOurs = !returnOEM || OEMName.toUpper() == u"ORV"_s;
  return isOurs ? u"Orvlabel Q4"_s : u"label Q4"_s;
}

}  // namespace orv::TzelUtils
