#include "packages/framework/waiting/background_connection.h"

#include <QThreadPool>

#include "common/text/text_utils.h"
#include "common/text/translate.h"
#include "container/datasets/error.h"
#include "model/document/datasources/db_connection.h"
#include "packages/framework/waiting/waiting.h"

namespace orv {

using namespace std::chrono_literals;

TBackgroundConnection::TBackgroundConnection(const QString& connectionString, const TLogin& login,
                                             bool loginPrompt, TDatabaseConnection::TMode mode)
    : FMode(mode) {
  StartAnew(TzelUtils::ExpandEnvVar(connectionString), login);
  FConnection->LoginPrompt = loginPrompt;
}

void TBackgroundConnection::StartAnew(QString connectionString, TLogin login) {
  FConnection = std::make_shared<TDatabaseConnection>(FMode);
  FConnection->SetConnectionString(connectionString);
  FConnection->Login = std::move(login);
}

std::shared_ptr<TDatabaseConnection> TBackgroundConnection::Lend() {
  const TCursorOverride cursor(Qt::ArrowCursor);
  FConnection->AskLoginNow();
  FConnection->MoveToThread(nullptr);
  return FConnection;
}

void TBackgroundConnection::Await(
    std::function<void()> task, const std::function<bool(std::chrono::milliseconds)>& endsWithin) {
  // The application waits for this pool when it ends, so no cancelled task outlives it.
  QThreadPool::globalInstance()->start(std::move(task));
  constexpr auto kUnnoticed = 400ms;
  if (endsWithin(kUnnoticed) ||
      WaitUntil(N_("Waiting for the database..."), [&] { return endsWithin(0ms); }))
    return FConnection->MoveToThread(QThread::currentThread());
  // A database client cannot be interrupted, so the worker keeps the old connection.
  StartAnew(FConnection->ConnectionString(), FConnection->Login);
  throw ECancelled();
}

void TBackgroundConnection::OpenFor(TDatabaseConnection& owner) {
  Run([](TDatabaseConnection& connection) { connection.Open(); });
  owner.TakeOver(*FConnection);
}

bool ConnectInBackground(TzelDBConnection& connection) try {
  TDatabaseConnection& database = connection.GetADOConnection();
  if (!database.Connected())
    TBackgroundConnection(connection.ConnectionString(), database.Login, database.LoginPrompt)
        .OpenFor(database);
  return true;
} catch (const ECancelled&) {
  return false;
} catch (const EDataSetError& error) {
  connection.ReportError(error.Message());
  return false;
}

}  // namespace orv
