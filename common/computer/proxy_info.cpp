#include "common/computer/proxy_info.h"

#include <algorithm>

#include "base/ascii.h"

using namespace Qt::StringLiterals;

namespace orv {
namespace {

QString Variable(const char* lowerCase, const char* upperCase) {
  const QString value = qEnvironmentVariable(lowerCase);
  return value.isEmpty() ? qEnvironmentVariable(upperCase) : value;
}

QString Behind(const QString& text, const QString& mark) {
  const qsizetype start = text.indexOf(mark);
  return start < 0 ? text : text.mid(start + mark.size());
}

// Returns the number at the start of the text. For "8080;https=h:443" that is the port of the first
// protocol.
int LeadingNumber(const QString& text) {
  const auto end = std::find_if_not(text.begin(), text.end(),
                                    [](QChar each) { return base::IsDigit(each.unicode()); });
  return text.left(end - text.begin()).toInt();
}

}  // namespace

const TzelProxyInfo::TSettings& TzelProxyInfo::Settings() const {
  if (FSettings) return *FSettings;
  FSettings.emplace();
  FSettings->Bypass = Variable("no_proxy", "NO_PROXY");
  QString proxy = Variable("http_proxy", "HTTP_PROXY");
  // Removes the name and password of a login, which must not be shown.
  if (const qsizetype login = proxy.lastIndexOf('@'); login >= 0) {
    const qsizetype scheme = proxy.indexOf(u"://"_s);
    const qsizetype start = scheme >= 0 && scheme < login ? scheme + 3 : 0;
    proxy.remove(start, login + 1 - start);
  }
  FSettings->Proxy = proxy;
  const QString address = Behind(Behind(proxy, u"://"_s), u"http="_s);
  if (address.contains(':')) {
    FSettings->Host = address.section(':', 0, 0);
    FSettings->Port = LeadingNumber(address.section(':', 1));
  }
  return *FSettings;
}

}  // namespace orv
