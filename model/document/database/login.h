// Asks the user who they are, for connections that have the login prompt on.
#pragma once

#include <QString>
#include <functional>
#include <optional>

#include "zelobjectsdb_export.h"

namespace orv {

struct TLogin {
  QString User;
  QString Password;
};

// Gets the database's name and what is known of the login; nothing when the user cancels.
using TLoginHandler =
    std::function<std::optional<TLogin>(const QString& database, const TLogin& proposal)>;

// Without a handler nobody is asked, and the proposal is tried.
ZELOBJECTSDB_EXPORT void SetLoginHandler(TLoginHandler handler);
// Makes a dialog the handler. A program with windows calls it once when it starts.
ZELOBJECTSDB_EXPORT void UseLoginDialog();

std::optional<TLogin> AskLogin(const QString& database, const TLogin& proposal);

}  // namespace orv
