// What the user is asked before a program reaches a database: who they are, where the login prompt
// is on, and else whether a label that names a server may go there. Labels come from anybody, and
// a query can send the server what this computer holds.
//
// The handlers run on the thread of the user interface. Without them nobody is asked, and the
// program goes on.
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

// Gets what is known of the login; gives nothing when the user cancels.
using TLoginHandler =
    std::function<std::optional<TLogin>(const TDatabasePlace& place, const TLogin& proposal)>;
ZELOBJECTSDB_EXPORT void SetLoginHandler(TLoginHandler handler);
std::optional<TLogin> AskLogin(const TDatabasePlace& place, const TLogin& proposal);

// Whether the user lets the label reach the database.
using TReachHandler = std::function<bool(const TDatabasePlace& place)>;
ZELOBJECTSDB_EXPORT void SetReachHandler(TReachHandler handler);
// Asks only once for a connection to which the user has agreed.
bool MayReach(const TConnectionString& connection, const TDatabasePlace& place);
void RememberAgreement(const TConnectionString& connection);

// Makes dialogs the handlers. A program with windows calls it once when it starts.
ZELOBJECTSDB_EXPORT void UseLoginDialogs();

}  // namespace orv
