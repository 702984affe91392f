// The environment variable through which the sample labels find their data. So they find it in any
// root folder, also when one has served as a template and was saved somewhere else.
#pragma once

#include <QFile>

namespace orv {

inline constexpr char kSamplesVariable[] = "ORV_SAMPLES";

inline void SetSamplesVariable(const QString& folder) {
  qputenv(kSamplesVariable, QFile::encodeName(folder));
}

}  // namespace orv
