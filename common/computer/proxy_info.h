// The web proxy from the environment, which is read on first use.
#pragma once

#include <QString>
#include <optional>

#include "zelcommon_export.h"

namespace orv {

class ZELCOMMON_EXPORT TzelProxyInfo {
 public:
  QString Proxy() const { return Settings().Proxy; }  // without a login
  QString ProxyBypass() const { return Settings().Bypass; }
  QString ProxyHost() const { return Settings().Host; }
  int ProxyPort() const { return Settings().Port; }

 private:
  struct TSettings {
    QString Proxy;
    QString Bypass;
    QString Host;
    int Port = 0;
  };

  const TSettings& Settings() const;

  mutable std::optional<TSettings> FSettings;
};

}  // namespace orv
