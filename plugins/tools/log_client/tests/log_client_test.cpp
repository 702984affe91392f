#include <gtest/gtest.h>

#include "base/testing/shell.h"
#include "plugins/tools/log_client/log_service_client.h"
#include "plugins/tools/log_client/tests/log_service.h"

namespace orv::testing {
namespace {

class LogClientTest : public ::testing::Test {
 protected:
  LogClientTest() {
    Client.Port = QString::number(Service.serverPort());
    Client.SourceName = "ZEL";
    Client.Enabled = true;
  }

  // Evaluates a Python expression about the received `rows`.
  std::string Evaluate(const std::string& expression) {
    return base::testing::RunShell(
        "python3 -X utf8 -c \"import csv, io, sys; from datetime import *\n"
        "rows = list(csv.reader(io.StringIO(sys.stdin.buffer.read().decode(), newline='')))\n"
        "print(" +
            expression + ", end='')\"",
        Service.Received.toStdString());
  }

  TLogService Service;
  TLogServiceCli Client;
};

TEST_F(LogClientTest, LinesAreCsvWithTheLocalTime) {
  Client.Add("Spooler", "a \"b\",\nü", "ref", -7, 4, 2);
  Client.Enabled = false;
  Client.Add("ignored");
  Client.Enabled = true;
  Client.Add("short");
  ASSERT_TRUE(Service.WaitFor("\"short\",\"\",\"5\",\"0\"\r\n"));
  EXPECT_EQ(Evaluate("[row[:2] + row[4:] for row in rows]"),
            R"([['LogInfo01', 'Spooler', '-7', 'a "b",\nü', 'ref', '4', '2'], )"
            R"(['LogInfo01', 'ZEL', '0', 'short', '', '5', '0']])");
  EXPECT_EQ(Evaluate("abs(datetime(1899, 12, 30) + timedelta(float(rows[0][3])) - datetime.now())"
                     " < timedelta(minutes=10)"),
            "True");
}

TEST_F(LogClientTest, ARecordWrittenToALostConnectionIsSentAgain) {
  Client.Add("first");
  Client.FlushLogs();
  ASSERT_TRUE(Service.WaitFor("first"));
  Client.Add("second");
  QCoreApplication::sendPostedEvents();  // the data is queued but not sent yet
  Service.Client->abort();
  ASSERT_TRUE(Service.WaitFor("second"));
  EXPECT_EQ(Evaluate("[row[5] for row in rows]"), "['first', 'second']");
}

TEST_F(LogClientTest, TheNewestRecordsWaitForAServiceThatIsAway) {
  const quint16 port = Service.serverPort();
  Service.close();
  for (int i = 1; i <= 10'005; ++i) Client.Add(QString::number(i));
  QTest::qWait(100);
  ASSERT_TRUE(Service.listen(QHostAddress::LocalHost, port));
  ASSERT_TRUE(Service.WaitFor("\"10005\",\"\",\"5\",\"0\"\r\n"));
  EXPECT_EQ(Evaluate("[int(row[5]) for row in rows] == list(range(6, 10006))"), "True");
}

}  // namespace
}  // namespace orv::testing
