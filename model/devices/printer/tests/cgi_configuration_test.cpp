#include <QNetworkProxy>
#include <QStringEncoder>
#include <QTcpServer>
#include <QTcpSocket>
#include <QTest>
#include <QTimer>

#include "base/scope_guard.h"
#include "model/base/errors.h"
#include "model/devices/testing/devices_fixture.h"
#include "model/devices/web/text_reply.h"

namespace orv {
namespace {

using namespace std::chrono_literals;
using namespace std::string_literals;
using enum TzelPrinterConfigurationParameter;

// Simulates a printer's web server on the loopback interface.
struct TWebServer {
  enum class TManner { AtOnce, Trickling, Stalling };

  TWebServer() {
    Listener.listen(QHostAddress::LocalHost);
    QObject::connect(&Listener, &QTcpServer::newConnection, [this] {
      QTcpSocket* const socket = Listener.nextPendingConnection();
      Request.clear();
      QObject::connect(socket, &QTcpSocket::readyRead, [this, socket] {
        Request += socket->readAll();
        if (Request.endsWith("\r\n\r\n")) Send(socket, Reply);
      });
    });
  }

  void Send(QTcpSocket* socket, const QByteArray& rest) {
    const qsizetype count = Manner == TManner::Trickling ? 1 : rest.size();
    socket->write(rest.left(count));
    socket->flush();
    if (count < rest.size())
      QTimer::singleShot(1, socket, [=, this] { Send(socket, rest.mid(count)); });
    else if (Manner != TManner::Stalling)
      socket->disconnectFromHost();
  }

  QByteArray Reply;
  TManner Manner = TManner::AtOnce;
  QByteArray Request;
  QTcpServer Listener;
};
using enum TWebServer::TManner;

// Returns the reply of board 0. "|" in `text` ends a field.
QByteArray Fields(QString text) {
  return QStringEncoder(QStringEncoder::Utf16BE).encode(text.replace('|', QChar::Null));
}

QByteArray Http(const QByteArray& body, const QByteArray& status = "200 OK") {
  return "HTTP/1.1 " + status + "\r\nContent-Length: " + QByteArray::number(body.size()) +
         "\r\n\r\n" + body;
}

const QByteArray kMenu = R"({"submenu": [
  {"id": "ID_NAME", "editor": {"type": "label"}},
  {"id": "ID_SETUP", "submenu": [
    {"id": "ID_HEAT_LEVEL", "editor": {"type": "spinner", "value": -2.5}},
    {"id": "ID_NAME", "editor": {"type": "radio", "selection": "Größe € Łódź 😀"}}]}]})";

class WebConfiguration : public DevicesFixture {
 protected:
  TzelDirectPrinterCGIConfiguration& ReaderOfBoard(int board) {
    Alter(QString("UPDATE ELECTRONIC SET ELECTRONIC_ID = %1").arg(board));
    TzelDirectPrinterDevice& printer = New();
    printer.SetSaveDeviceSettings(true);
    TzelDirectPrinterCGIConfiguration& reader = *printer.GetDeviceStatus()->GetCGIConfig();
    reader.SetIPAddress("127.0.0.1");
    reader.SetIPPort(FServer.Listener.serverPort());
    return reader;
  }

  // The configuration of a second device, which is loaded from the first one's XML.
  TzelDirectPrinterCGIConfiguration& Reloaded() {
    TzelDirectPrinterDevice& printer = New();
    printer.LoadFromXML(Parse(Saved(*FDevices.GetDevice(0))));
    return *printer.GetDeviceStatus()->GetCGIConfig();
  }

  static bool Ends(const TzelDirectPrinterCGIConfiguration& reader) {
    return QTest::qWaitFor([&] { return !reader.IsExecutingAction(); }, 9000);
  }

  TWebServer FServer;
};

TEST_F(WebConfiguration, AMenuIsReadPastAnyProxyAndSurvivesStoring) {
  QNetworkProxy::setApplicationProxy({QNetworkProxy::HttpProxy, "127.0.0.1", 1});
  const base::ScopeGuard noProxy([] { QNetworkProxy::setApplicationProxy(QNetworkProxy()); });
  TzelDirectPrinterCGIConfiguration& reader = ReaderOfBoard(9);
  FServer.Reply = Http(kMenu);
  FServer.Manner = Trickling;
  reader.GetContent();
  EXPECT_FALSE(reader.IsExecutingAction());
  EXPECT_TRUE(FServer.Request.startsWith("GET /cgi-bin/get?cmd=1 HTTP/1."));
  for (const auto* const read : {&reader, &Reloaded()}) {
    EXPECT_EQ(read->GetValueForParam("ID_HEAT_LEVEL"), "-2.5");
    EXPECT_EQ(read->GetValueForParam("ID_NAME"), "Größe € Łódź 😀");
    EXPECT_THROW(read->GetValueForParam("ID_SETUP"), EzelException);
  }
  EXPECT_TRUE(
      reader.ContentList().SaveToStream().contains("Gr\xF6\xDF"
                                                   "e \x80 \\u0141\xF3"));
}

TEST_F(WebConfiguration, AFailedMenuThrowsKeepsTheOldOneAndStaysBusy) {
  TzelDirectPrinterCGIConfiguration& reader = ReaderOfBoard(8);
  FServer.Reply = Http(kMenu);
  reader.GetContent();
  const std::pair<QByteArray, TWebServer::TManner> kFailures[] = {
      {Http("{}").chopped(1), Stalling},
      {Http("{}").chopped(1), AtOnce},
      {"junk\xFF\r\n\r\n", AtOnce},
      {Http("{}", "404 Not Found"), AtOnce},
      {Http("{}", "302 Found\r\nLocation: /elsewhere"), AtOnce},
      {Http(QByteArray(5 << 20, ' ')), AtOnce}};
  for (const auto& failure : kFailures) {
    SCOPED_TRACE(failure.first.left(30).toStdString());
    std::tie(FServer.Reply, FServer.Manner) = failure;
    reader.SetTimeout(FServer.Manner == Stalling ? 200ms : 60s);
    EXPECT_THROW(reader.GetContent(), EzelException);
    EXPECT_FALSE(FServer.Request.contains("elsewhere"));
    EXPECT_TRUE(reader.IsExecutingAction());
    reader.Abort();
    EXPECT_FALSE(reader.IsExecutingAction());
    EXPECT_EQ(reader.GetValueForParam("ID_HEAT_LEVEL"), "-2.5");
  }

  FServer.Reply = Http("<html>");
  reader.GetContent();
  EXPECT_THROW(reader.GetValueForParam("ID_HEAT_LEVEL"), EzelException);
}

TEST_F(WebConfiguration, BoardZeroIsReadByteByByteAndSurvivesStoring) {
  TzelDirectPrinterCGIConfiguration& reader = ReaderOfBoard(0);
  FServer.Reply = Fields(
      "31|||45\4"
      "231|||12.5 mm|442|Off||two\nlines|");
  FServer.Manner = Trickling;
  reader.GetContent();
  EXPECT_TRUE(reader.IsExecutingAction());
  ASSERT_TRUE(Ends(reader));
  EXPECT_TRUE(FServer.Request.startsWith("GET /get_info.cgi HTTP/1.0\r\nAccept = */*\r\n"));
  EXPECT_EQ(reader.GetValueForParam("PeelPos"), "125");
  EXPECT_EQ(reader.GetValueForParam("HEATLEVEL"), "45");
  EXPECT_EQ(reader.GetValueForParam("BACKFEEDPOS"), "");
  EXPECT_THROW(reader.GetValueForParam("OTHER"), EzelException);
  EXPECT_EQ(Reloaded().ContentList().Lines, reader.ContentList().Lines);
}

TEST_F(WebConfiguration, AFailureOfBoardZeroEndsTheReadAndKeepsTheContent) {
  TzelDirectPrinterCGIConfiguration& reader = ReaderOfBoard(0);
  const std::pair<QByteArray, TWebServer::TManner> kReplies[] = {
      {Fields("31|||45|"), AtOnce},  // the only valid reply
      {Fields("31|||1|"), Stalling},
      {"", AtOnce},
      {Fields("31|||2|=junk|||3|"), AtOnce},
      {Fields("31|||4|").repeated(400'000), AtOnce}};
  for (const auto& reply : kReplies) {
    std::tie(FServer.Reply, FServer.Manner) = reply;
    reader.SetTimeout(FServer.Manner == Stalling ? 200ms : 60s);
    reader.GetContent();
    ASSERT_TRUE(Ends(reader));
    EXPECT_EQ(reader.GetValueForParam("HEATLEVEL"), "45");
  }

  FServer.Reply = Fields("31|||5|");
  reader.GetContent();
  reader.Abort();
  QTest::qWait(50);
  FServer.Listener.close();
  reader.GetContent();
  ASSERT_TRUE(Ends(reader));
  EXPECT_EQ(reader.GetValueForParam("HEATLEVEL"), "45");
}

TEST_F(WebConfiguration, OtherBoardsAndDevicesHaveNone) {
  TzelDirectPrinterCGIConfiguration& reader = ReaderOfBoard(4);
  reader.GetContent();
  EXPECT_TRUE(reader.IsExecutingAction());
  EXPECT_THAT([&] { reader.GetValueForParam("HEATLEVEL"); },
              ::testing::ThrowsMessage<EzelException>(::testing::EndsWith("Invalid CPU : 4")));
  EXPECT_THROW(TzelDirectPrinterCGIConfiguration{&FDevices}, EzelException);
}

TEST(TextReply, EachParameterHasItsStoredForm) {
  const struct {
    const char *Fields, *Line;
    TzelPrinterConfigurationParameter Kind;
  } kCases[] = {{"221|||0.5 mm", "221=5", tzelPcpRange},
                {"221|||12.5", "221=", tzelPcpRange},
                {"25|||1.5 mm", "25=1.5 mm", tzelPcpRange},
                {"7|Low;Medium;High||medium", "7=1", tzelPcpEnum},
                {"7|Low;Medium;High||Medium heat", "7=1", tzelPcpEnum},
                {"7|Low;High||Medium", "7=-1", tzelPcpEnum},
                {"7", "7=default", tzelPcpEnum},
                {"-148|a||b", "-148=UNUSED", tzelPcpUnused},
                {"14|||24.12.2026", "14=24122026", tzelPcpSpecial},
                {"15|||12:30:00", "15=123000", tzelPcpSpecial},
                {"27|Off||Off", "27=0", tzelPcpSpecial},
                {"331|Off||30 min", "331=30", tzelPcpSpecial},
                {"441|DHCP||192/168", "441=0", tzelPcpSpecial},
                {"441|||192/168", "441=1+192+168", tzelPcpSpecial},
                {"446|Off||mail", "446=1+mail", tzelPcpSpecial},
                {"4472|||a;b", "4472=a+b", tzelPcpSpecial}};
  for (const auto& c : kCases) {
    const TAdditionnalParamsList list = SplitTextReply(Fields(c.Fields));
    EXPECT_EQ(list.Text(), QString(c.Line) + "\r\n");
    EXPECT_EQ(list.Lines.at(0).Kind, c.Kind) << c.Fields;
  }
}

TEST(ParamsList, AStoredCountMustBeTrue) {
  const std::string marker = "\x78\x56\x34\x12";
  const std::string good = marker + "\1\0\0\0\2\0\0\0a=b\r\n"s;
  EXPECT_EQ(TAdditionnalParamsList::LoadFromStream(good).SaveToStream().toStdString(), good);
  for (const std::string& rest : {"\1\0"s, "\xFF\xFF\xFF\xFF"s,
                                  "\xFF\xFF\xFF\x7F"
                                  "a=b\r\n"s,
                                  "\1\0\0\0\2\0\0\0a=b\r\nc=d\r\n"s})
    EXPECT_THROW(TAdditionnalParamsList::LoadFromStream(marker + rest), EzelException);
}

}  // namespace
}  // namespace orv
