// The base class for databases that are accessed by a socket or an ODBC driver.
#pragma once

#include "model/document/database/backend.h"

namespace orv {

class TServerBackend : public TBackend {
 public:
  using TBackend::TBackend;

  // Closes the session after a failure, because its state is unknown then. The next statement opens
  // a new one. If the server no longer knows the session, a reading begins again in a new one.
  void Run(QSqlDatabase& database, const QString& statement,
           const std::function<void()>& work) override;

 protected:
  // Starts the transaction that a read-only connection rolls back after each statement.
  virtual void BeginReading(QSqlDatabase& database) = 0;
  // Executes `work`, which fails if the server does not answer in time. Drivers with their own time
  // limit do not need this.
  virtual void Watch(const QSqlDatabase&, const std::function<void()>& work) { work(); }
};

}  // namespace orv
