// The app's talk with its servers. Every request ends in exactly one callback, on the main thread:
//
// - A reply goes to `callBack`, whatever its `code`; 0 is success.
// - An error status or an unreadable reply goes to `callBackError`; without one it goes to `callBack` as a reply whose
//   `code` is `Failed`, and whose outcome() tells a refusal, 4xx, from all other failures.
// - Without any answer the request waits while the no-network panel shows. It is sent again, once, when the child tries
//   again. A server that answers with an error is no missing network: it never holds the child there.
//   Usage logs and quiet requests do not wait: they fail.
// - A request acts once, however often it is sent: it carries a key by which the service knows it again. One that
//   failed without a word from the service lends its key to the next, if that is the same: a second press on "buy".
//
// What a child has earned and nobody need wait for goes through the Outbox.
#pragma once
#include "engine/fields.h"
#include "engine/http.h"

namespace app {
using namespace eng;

struct WebConnector {
  static constexpr int Failed = -1;
  static constexpr int64_t TOKEN_DEAD_SECOND = 36000;  // an older token is renewed before the next request

  // POST of a record, or of a ready JSON text. The reply is a record, or with std::string the text as it came.
  template <class Reply, class Request> static void HttpSendServer(const std::string& url, const Request& request,
                                                                   Handler<const Reply&> callBack,
                                                                   Handler<> callBackError = {}) {
    Send({url, JsonBody(request), Finish(url, callBack, callBackError)});
  }
  template <class Reply> static void HttpSendServer(const std::string& url, const std::vector<HttpPart>& form,
                                                    Handler<const Reply&> callBack, Handler<> callBackError = {}) {
    Send({url,
          [=](HttpRequest& to) {
            to.form = form;
            to.timeout = 0;
          },
          Finish(url, callBack, callBackError)});
  }
  // Without a token, and it never waits for the network: for what obtains the token.
  template <class Reply, class Request>
  static void HttpSendServerNoToken(const std::string& url, const Request& request, Handler<const Reply&> callBack,
                                    Handler<> callBackError = {}) {
    Send({url, JsonBody(request), Finish(url, callBack, callBackError), Call::NoToken});
  }
  // GET, without any credentials.
  template <class Reply> static void HttpGetServer(const std::string& url, Handler<const Reply&> callBack) {
    Download(url, Finish(url, callBack, {}));
  }
  static void Download(const std::string& url, Handler<const HttpReply&> done);  // pictures and other files

  // ---- the access token ----

  // `done` learns whether a new token is held.
  static void GetToKen(Handler<bool> done = {});
  static bool TokenOverTime();
  // The value of the "Authorization" header for one request. Reading it is an action: in the enciphered mode every
  // value carries a new time stamp.
  static std::string Token();
  // A plain token for payment parameters: the new one, else the one held before.
  static void GetUnSafeToken(Handler<const std::string&> complete);
  static const std::string& UnSafeToken() { return m_unSafeToken; }
  static inline int64_t ServerTimeStampCache = 0;  // start-up sets it from the server's time

  // ---- no network ----

  // Shows the no-network panel. It is called once, until Retry has had success.
  static inline Handler<> ShowNoNetwork;
  // Whoever gets no answer waits here; `goOn` is called when the network is back. False: nobody shows a panel, so
  // nothing would ever call it.
  static bool WaitForNetwork(Handler<> goOn);
  // The panel's retry button. `isBack`: all that waited goes on, and the panel can close.
  static void Retry(Handler<bool> isBack);
  static inline Signal<> NetworkIsBack{nullptr};  // what was asked for once, at the start, may be missing

  static std::string Masked(const std::string& json);  // for logs: without passwords, codes, tokens, telephone numbers
  static void Reset();                                 // as at the start of a run

  // ---- what the typed senders are made of ----

  struct Call {
    enum Kind { Plain, Open, NoToken };  // Open: without credentials
    std::string url;
    Handler<HttpRequest&> fill;  // anew for each sending, so a request names the user of that moment
    Handler<const HttpReply&> done;
    Kind kind = Plain;
    bool isQuiet = false;                  // it never brings up the no-network panel
    std::string key;                       // empty: the connector gives it one
    bool renewed = false, waited = false;  // it had a new token, it waited for the network
    std::string body, shown;               // as last sent, and as the log shows it
  };
  static void Send(Call call);
  static void SetJson(HttpRequest& to, std::string body);
  static bool Read(const std::string& url, const HttpReply& from, const FieldType& type, void* to, bool& hasData);
  static void Fail(const HttpReply& from, const FieldType& type, void* to);

  template <class Request> static Handler<HttpRequest&> JsonBody(const Request& request) {
    if constexpr (requires { std::string(request); })
      return [body = std::string(request)](HttpRequest& to) { SetJson(to, body); };
    else return [request](HttpRequest& to) { SetJson(to, toJson(request)); };
  }
  template <class Reply> static Handler<const HttpReply&> Finish(const std::string& url, Handler<const Reply&> callBack,
                                                                 Handler<> callBackError) {
    return [=](const HttpReply& answer) {
      Reply reply;
      bool hasData = false;
      if (!Read(url, answer, fieldType<Reply>, &reply, hasData)) {
        if (callBackError) return callBackError();
        Fail(answer, fieldType<Reply>, &(reply = Reply()));
      }
      if constexpr (requires { reply.hasData; }) {
        reply.hasData = hasData;
        reply.isRefused = answer.isRefused();
      }
      callBack(reply);
    };
  }

  // ---- for others: nothing in the app calls these ----
  static void GetIp(Handler<> callBack);  // one frame later

 private:
  static void Post(Call call);
  static void Answered(Call call, const HttpReply& reply);
  static void RenewToken(const Call& forCall, Handler<bool> done);
  static void AskForToken(Handler<bool> answered, Handler<> failed);
  static bool CanGoOn();  // after a failed request for a token
  static inline std::string m_clientId, m_Token, m_unSafeToken;
  static inline int tokenStatus = 0;  // of the last answer to such a request; 0: none came
};

}  // namespace app
