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
  QString Label;  // file that contains the connection, or empty if it belongs to the program itself
  QString Server;
  QString Database;
};

// Requests the login from the user. `proposal` contains its known parts. Returns std::nullopt if
// the user cancels.
using TLoginHandler =
    std::function<std::optional<TLogin>(const TDatabasePlace& place, const TLogin& proposal)>;
ZELOBJECTSDB_EXPORT void SetLoginHandler(TLoginHandler handler);
std::optional<TLogin> AskLogin(const TDatabasePlace& place, const TLogin& proposal);

// Asks the user whether the label may connect to the database.
using TReachHandler = std::function<bool(const TDatabasePlace& place)>;
ZELOBJECTSDB_EXPORT void SetReachHandler(TReachHandler handler);
// Returns whether the label may connect to the database. If the user has already agreed, he is not
// asked again.
bool MayReach(const TConnectionString& connection, const TDatabasePlace& place);
void RememberAgreement(const TConnectionString& connection);

// Installs dialogs as the handlers. A program with windows calls it once when it starts.
ZELOBJECTSDB_EXPORT void UseLoginDialogs();

}  // namespace orv
