#include "common/computer/key_info.h"

#include <QDir>

#include "common/computer/system_text.h"

using namespace Qt::StringLiterals;

namespace orv {

bool TzelKeyInfo::IsLit(const char* name) const {
  const QDir lights(FSystemRoot + u"/sys/class/leds"_s);
  const auto names = lights.entryList({u"*::"_s + QLatin1String(name)}, QDir::Dirs);
  return std::any_of(names.begin(), names.end(), [&](const QString& light) {
    return FirstLineOf(lights.filePath(light) + u"/brightness"_s).toInt() > 0;
  });
}

}  // namespace orv
