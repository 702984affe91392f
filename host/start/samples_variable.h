// The environment variable with the data folder of the sample labels. With it, the labels find
// their data in any root folder, and also when they were used as templates and saved elsewhere.
#pragma once

#include <QFile>

namespace orv {

inline constexpr char kSamplesVariable[] = "ORV_SAMPLES";

inline void SetSamplesVariable(const QString& folder) {
  qputenv(kSamplesVariable, QFile::encodeName(folder));
}

}  // namespace orv
