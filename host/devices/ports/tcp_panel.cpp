#include "host/devices/ports/tcp_panel.h"

#include <QLineEdit>
#include <QRegularExpressionValidator>
#include <QVBoxLayout>

#include "common/text/translate.h"
#include "model/base/errors.h"

namespace orv {
namespace {

using namespace Qt::StringLiterals;
using TPort = TzelTCPDevicePort;

QString ShownAddress(const TPort& port) {
  return port.IPAddr() == u"0.0.0.0" ? QString() : port.IPAddr();
}

// Removes leading zeros, because the system would read such a number as octal.
QString WithoutLeadingZeros(QString address) {
  static const QRegularExpression kZeros(uR"(\b0+(?=\d))"_s);
  return address.remove(kZeros);
}

// Stores the host name and the address. The name comes first, because a new name clears the
// address.
void StoreAddress(TPort& port, const QString& address) {
  if (port.HostName().isEmpty()) port.SetIPAddr(WithoutLeadingZeros(address));
}

void StoreHostName(TPort& port, const QString& name) {
  port.SetHostName(name.trimmed());
}

}  // namespace

TTcpPanel::TTcpPanel(TzelTCPDevicePort& port, bool hasWebInterface) : FPort(port) {
  auto* const column = new QVBoxLayout(this);
  column->setContentsMargins({});
  const auto follow = [this] { FAddress->SetEnabled(!HasHostName()); };
  FBinder.Add(
      AddFormGroup(*column, N_("Parameters")),
      {{N_("IP address"),
        controls::Text(),
        {ShownAddress, StoreAddress},
        {.Hint = N_("IP address of the device"), .Field = &FAddress}},
       {N_("PortNumber"),
        controls::Number({0, 65535}),
        {&TPort::IPPort, &TPort::SetIPPort},
        {.Hint = N_("TCP Port used for communication with the device")}},
       {N_("Host name"),
        controls::Text(),
        {&TPort::HostName, StoreHostName},
        {.Hint = N_("TCP/IP Host name. Uses DNS to find the IP address for the given host.\r\n"
                    "Note: takes precedence over the TCP/IP address.\r\n"
                    "If you are unsure about the hostname parameter, leave this field empty and "
                    "set directly the IP address instead."),
         .Field = &FHostName,
         .OnEdit = follow,
         .StoreOrder = -1}},
       {N_("Ping timeout"),
        controls::Number({10, 10000, 0, 10}, N_("ms")),
        {&TPort::PingTimeout, &TPort::SetPingTimeout},
        {.Hint = N_("Timeout value for device presence detection")}}});
  if (hasWebInterface) {
    FBinder.Add(
        AddFormGroup(*column, N_("Web interface")),
        {{N_("Login"), controls::Text(), {&TPort::WebInterfaceLogin, &TPort::SetWebInterfaceLogin}},
         {N_("Password"),
          controls::Password(),
          {&TPort::WebInterfacePassword, &TPort::SetWebInterfacePassword}}});
  }
  const QString byte = uR"((25[0-5]|2[0-4]\d|[01]?\d?\d))"_s;
  FAddress->Control<QLineEdit>().setValidator(
      new QRegularExpressionValidator(QRegularExpression(uR"((%1(\.%1){3})?)"_s.arg(byte)), this));
  setFocusProxy(&FAddress->Control<QLineEdit>());
  FBinder.Load(port);
  follow();
}

void TTcpPanel::Store() {
  if (!HasHostName() && FAddress->IsTouched() &&
      !FAddress->Control<QLineEdit>().hasAcceptableInput()) {
    throw EzelException(QString::asprintf(gettext("\"%s\" is not a valid IP address. It has four "
                                                  "numbers up to 255, such as 192.168.0.10."),
                                          qUtf8Printable(FAddress->Value<QString>())));
  }
  if (FHostName->IsTouched()) FAddress->Touch();
  FBinder.Store(FPort);
}

}  // namespace orv
