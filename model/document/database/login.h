// The questions to the user before a program connects to a database: for the login where the login
// prompt is on, and otherwise whether a label may reach the server that it names. Labels come from
// anybody, and a query can send the server what this computer holds.
//
// The handlers run on the user interface's thread. Without handlers the program connects without
// asking.
#pragma once

#include <QString>
#include <functional>
#include <optional>

#include "zelobjectsdb_export.h"

namespace orv {

class TConnectionString;

struct TLogin {
  QString User;
  QString Password;
};

struct TDatabasePlace {
  QString Label;  // the file that names the database, empty for the program's own
  QString Server;
  QString Database;
};

// Asks for the login. `proposal` is what is known of it. Returns nothing when the user cancels.
using TLoginHandler =
    std::function<std::optional<TLogin>(const TDatabasePlace& place, const TLogin& proposal)>;
ZELOBJECTSDB_EXPORT void SetLoginHandler(TLoginHandler handler);
std::optional<TLogin> AskLogin(const TDatabasePlace& place, const TLogin& proposal);

// Asks the user whether the label may reach the database.
using TReachHandler = std::function<bool(const TDatabasePlace& place)>;
ZELOBJECTSDB_EXPORT void SetReachHandler(TReachHandler handler);
// Whether the label may reach the database. Does not ask again once the user has agreed.
bool MayReach(const TConnectionString& connection, const TDatabasePlace& place);
void RememberAgreement(const TConnectionString& connection);

// Installs dialogs as the handlers. A program with windows calls it once when it starts.
ZELOBJECTSDB_EXPORT void UseLoginDialogs();

}  // namespace orv
