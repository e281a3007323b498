// Settings of the public server; docs/server.md says how to start it.
const port = Number(process.env.PORT || 1337);

module.exports = {
  appId: 'ChalklineLocalServerApplication000000001',
  dotNetKey: 'ChalklineLocalServerPublicClient00000001',
  masterKey: require('crypto').randomBytes(20).toString('hex'),
  databaseURI: process.env.DATABASE,
  host: process.env.HOST || '127.0.0.1',
  port,
  serverURL: `http://127.0.0.1:${port}/parse`,
  cloud: __dirname + '/cloud.js',
  directAccess: false,  // or linking an account fails
};
