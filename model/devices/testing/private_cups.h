// A CUPS server with its own queues for one test. The test's process uses it instead of the
// computer's server.
#pragma once

#include <cups/cups.h>

#include <QProcess>
#include <memory>
#include <stdexcept>

#include "base/safe_file.h"
#include "base/testing/temporary_root.h"

namespace orv {

class PrivateCups {
 public:
  // A queue for A4, which is its default, A5, a slightly wider A4 and custom sizes, at 600 dpi.
  // Except on A5, it leaves 12 points white at the left edge.
  static constexpr char kQueue[] = "Office";
  // The queue of a black-only label printer for the same paper sizes. It prints at 203 dpi, though
  // the printer also supports 300 and 600.
  static constexpr char kLabelQueue[] = "Roll";
  // A queue for A4, which is its default, A5 and a slightly wider A4 only.
  static constexpr char kFixedQueue[] = "Sheets";
  // The queue of a printer for rolls of up to 57 mm. Its only paper is a price tag of 26 x 51 mm,
  // but it takes custom sizes.
  static constexpr char kNarrowQueue[] = "Tags";
  // A queue like that for tapes of up to 19 mm, with a print head of 18 mm.
  static constexpr char kTapeQueue[] = "Tape";
  // A queue without a driver that accepts any job as it is.
  static constexpr char kRawQueue[] = "Raw";
  // A queue without a driver that accepts no job.
  static constexpr char kClosedQueue[] = "Shut";

  PrivateCups() {
    const std::string folder = FFolder.Path();
    for (const char* const name : {"ppd", "StateDir", "CacheDir", "RequestRoot", "TempDir"})
      create_directory(FFolder / name);
    Describe(kQueue, {kPapers, kOwnSizes, kFineDots});
    Describe(kLabelQueue, {kPapers, kOwnSizes, kCoarseDots});
    Describe(kFixedQueue, {kPapers, kFineDots});
    Describe(kNarrowQueue, {kTag, kNarrowSizes, kCoarseDots});
    Describe(kTapeQueue, {kTag, kTapeSizes, kCoarseDots});
    std::string queues;
    for (const std::string name :
         {kQueue, kLabelQueue, kFixedQueue, kNarrowQueue, kTapeQueue, kRawQueue, kClosedQueue})
      queues += "<Printer " + name + ">\nDeviceURI file:///dev/null\nState Idle\nAccepting " +
                (name == kClosedQueue ? "No" : "Yes") + "\nOption number-up 2\n</Printer>\n";
    base::WriteFileSafely(FFolder / "printers.conf", queues);
    base::WriteFileSafely(FFolder / "cupsd.conf",
                          "Listen " + folder + "/socket\nBrowsing No\nPreserveJobFiles Yes\n");
    std::string files = "ServerRoot " + folder + '\n';
    for (const std::string key : {"StateDir", "CacheDir", "RequestRoot", "TempDir", "AccessLog",
                                  "ErrorLog", "PageLog", "Printcap"})
      files += key + ' ' + folder + '/' + key + '\n';
    base::WriteFileSafely(FFolder / "cups-files.conf", files);

    const QString root = QString::fromStdString(folder);
    FServer.start("/usr/sbin/cupsd",
                  {"-f", "-c", root + "/cupsd.conf", "-s", root + "/cups-files.conf"});
    cupsSetServer((FFolder / "socket").c_str());
    while (!IsListening()) {
      FServer.waitForFinished(10);
      if (FServer.state() == QProcess::NotRunning)
        throw std::runtime_error("cupsd: " + FServer.errorString().toStdString());
    }
  }
  ~PrivateCups() {
    cupsSetServer(nullptr);
    FServer.terminate();
    FServer.waitForFinished();
  }

  // Returns the value of a job's option, which may be the queue's default. Empty when the option is
  // not set.
  static std::string JobOption(int job, const char* name) {
    ipp_t* const request = ippNewRequest(IPP_OP_GET_JOB_ATTRIBUTES);
    const std::string uri = "ipp://localhost/jobs/" + std::to_string(job);
    ippAddString(request, IPP_TAG_OPERATION, IPP_TAG_URI, "job-uri", nullptr, uri.c_str());
    const std::unique_ptr<ipp_t, void (*)(ipp_t*)> answer(
        cupsDoRequest(CUPS_HTTP_DEFAULT, request, "/"), ippDelete);
    char text[256] = "";
    if (ipp_attribute_t* const option = ippFindAttribute(answer.get(), name, IPP_TAG_ZERO))
      ippAttributeString(option, text, sizeof text);
    return text;
  }

  // Returns the file of a job as the server received it. The first job has the number 1.
  std::filesystem::path JobFile(int job) const {
    return FFolder / "RequestRoot" / QString::asprintf("d%05d-001", job).toStdString();
  }

 private:
  // The socket's file appears before the server accepts connections.
  static bool IsListening() {
    constexpr int kLongestWait = 1000;
    http_t* const connection = httpConnect2(cupsServer(), ippPort(), nullptr, AF_UNSPEC,
                                            cupsEncryption(), 1, kLongestWait, nullptr);
    httpClose(connection);
    return connection;
  }

  void Describe(const std::string& queue, std::initializer_list<const char*> parts) {
    std::string description = kPrinter;
    for (const char* const part : parts) description += part;
    base::WriteFileSafely(FFolder / "ppd" / (queue + ".ppd"), description);
  }

  static constexpr char kPrinter[] = R"(*PPD-Adobe: "4.3"
*FormatVersion: "4.3"
*LanguageVersion: English
*ModelName: "Test"
*NickName: "Test"
*cupsFilter: "application/pdf 0 -"
)";
  static constexpr char kPapers[] = R"(*OpenUI *PageSize: PickOne
*DefaultPageSize: A4
*PageSize A4: "<</PageSize[595 842]>>setpagedevice"
*PageSize A5: "<</PageSize[420 595]>>setpagedevice"
*PageSize Wide: "<</PageSize[599 842]>>setpagedevice"
*CloseUI: *PageSize
*DefaultImageableArea: A4
*ImageableArea A4: "12 0 595 842"
*ImageableArea A5: "0 0 420 595"
*ImageableArea Wide: "12 0 599 842"
*DefaultPaperDimension: A4
*PaperDimension A4: "595 842"
*PaperDimension A5: "420 595"
*PaperDimension Wide: "599 842"
)";
  static constexpr char kTag[] = R"(*OpenUI *PageSize: PickOne
*DefaultPageSize: Tag
*PageSize Tag: "<</PageSize[74 145]>>setpagedevice"
*CloseUI: *PageSize
*DefaultImageableArea: Tag
*ImageableArea Tag: "0 0 74 145"
*DefaultPaperDimension: Tag
*PaperDimension Tag: "74 145"
)";
  static constexpr char kOwnSizes[] = R"(*VariablePaperSize: True
*MaxMediaWidth: "612"
*MaxMediaHeight: "1000"
*CustomPageSize True: "pop pop pop <</PageSize[5 -2 roll]>>setpagedevice"
*ParamCustomPageSize Width: 1 points 36 612
*ParamCustomPageSize Height: 2 points 36 1000
*HWMargins: 12 0 0 0
)";
  static constexpr char kNarrowSizes[] = R"(*VariablePaperSize: True
*MaxMediaWidth: "162"
*MaxMediaHeight: "1000"
*CustomPageSize True: "pop pop pop <</PageSize[5 -2 roll]>>setpagedevice"
*ParamCustomPageSize Width: 1 points 36 162
*ParamCustomPageSize Height: 2 points 36 1000
*HWMargins: 0 0 0 0
)";
  static constexpr char kTapeSizes[] = R"(*VariablePaperSize: True
*MaxMediaWidth: "51"
*MaxMediaHeight: "1000"
*CustomPageSize True: "pop pop pop <</PageSize[5 -2 roll]>>setpagedevice"
*ParamCustomPageSize Width: 1 points 14 51
*ParamCustomPageSize Height: 2 points 14 1000
*HWMargins: 0 0 0 0
)";
  static constexpr char kFineDots[] = R"(*ColorDevice: True
*OpenUI *Resolution: PickOne
*DefaultResolution: 600dpi
*Resolution 600dpi: ""
*CloseUI: *Resolution
)";
  static constexpr char kCoarseDots[] = R"(*ColorDevice: False
*OpenUI *Resolution: PickOne
*DefaultResolution: 203dpi
*Resolution 203dpi: ""
*Resolution 300dpi: ""
*Resolution 600dpi: ""
*CloseUI: *Resolution
)";

  base::testing::TemporaryFolder FFolder;
  QProcess FServer;
};

}  // namespace orv
