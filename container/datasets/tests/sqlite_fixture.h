// A fixture with a temporary SQLite database, which is open as the connection "test".
#pragma once

#include <gmock/gmock.h>

#include <QSqlDatabase>
#include <QSqlError>
#include <QSqlQuery>

#include "base/testing/temporary_root.h"
#include "common/testing/print_qt.h"

namespace orv {

class SqliteTest : public testing::Test {
 protected:
  SqliteTest() {
    QSqlDatabase database = QSqlDatabase::addDatabase("QSQLITE", "test");
    database.setDatabaseName(QString::fromStdString((FFolder / "test.adb").string()));
    EXPECT_TRUE(database.open());
  }
  ~SqliteTest() override { QSqlDatabase::removeDatabase("test"); }

  // Runs the statement and returns the first column of its result.
  static QStringList Run(const QString& statement) {
    QSqlQuery query(QSqlDatabase::database("test"));
    EXPECT_TRUE(query.exec(statement)) << query.lastError().text().toStdString();
    QStringList values;
    while (query.next()) values << query.value(0).toString();
    return values;
  }

 private:
  base::testing::TemporaryFolder FFolder;
};

}  // namespace orv
