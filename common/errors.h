// The base of the exceptions that the desktop side throws, with a text for the user.
#pragma once

#include <QString>
#include <stdexcept>

namespace orv {

class Ezel : public std::runtime_error {
 public:
  explicit Ezel(const QString& message) : runtime_error(message.toStdString()) {}

  QString Message() const { return QString::fromUtf8(what()); }
};

}  // namespace orv
